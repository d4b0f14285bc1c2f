/*
 * Tells whether ending the program now would lose something: unsaved input is asked for afresh at
 * each call, from the open pages and the registered checks, while running work is a count kept by
 * the living UnderWay objects.
 */
#include "core/unfinished_work.h"
#include "core/pages/open_page.h"
#include <QList>
#include <algorithm>

static QList<std::function<bool()>> outsidePages;
// A count and not a flag: with two holders alive, the end of one leaves 1 and isUnderWay() stays
// true.
static int underWay = 0;

bool UnfinishedWork::isUnsaved()
{
    return OpenPage::anyHoldsUnsavedInput() ||
           std::ranges::any_of(outsidePages, [](const auto &anything) { return anything(); });
}

void UnfinishedWork::countAsUnsaved(std::function<bool()> anything)
{
    outsidePages += std::move(anything);
}

// Starts with a function that gives an empty string, since calling an empty std::function throws.
static std::function<QString()> unsavedNames = [] { return QString(); };

void UnfinishedWork::nameUnsaved(std::function<QString()> names)
{
    unsavedNames = std::move(names);
}

QString UnfinishedWork::names()
{
    return unsavedNames();
}

bool UnfinishedWork::isUnderWay()
{
    return underWay > 0;
}

bool UnfinishedWork::exists()
{
    return isUnsaved() || isUnderWay();
}

UnfinishedWork::UnderWay::UnderWay()
{
    ++underWay;
}

UnfinishedWork::UnderWay::~UnderWay()
{
    --underWay;
}
