#pragma once
#include <QString>
#include <functional>

// What would be lost, or left in doubt, if the program ended now.
namespace UnfinishedWork {
// Something typed or chosen that has not been saved.
bool isUnsaved();

// A folder that keeps such a thing outside its pages says so here, in its setup.cpp.
void countAsUnsaved(std::function<bool()> anything);

// What its user has to know of when he leaves it, such as a customer's goods.
void nameUnsaved(std::function<QString()> names);
QString names(); // empty: nothing

// A change on its way to the server, or paper on its way to a printer.
bool isUnderWay();

bool exists(); // one or the other

// Held while one of them is.
class UnderWay {
public:
    UnderWay();
    ~UnderWay();
    UnderWay(const UnderWay &) = delete;
    UnderWay &operator=(const UnderWay &) = delete;
};
} // namespace UnfinishedWork
