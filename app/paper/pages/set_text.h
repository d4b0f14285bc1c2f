#pragma once
#include "paper/pages/grid.h"
#include <QTextLayout>

namespace pages {
// A text broken into lines of a given width, its padding included.
class SetText {
public:
    SetText(const Text &text, double width, Qt::Alignment align);

    static double unbrokenWidth(const Text &text);
    int lineCount() const { return m_layout->lineCount(); }
    void drawLine(QPainter &painter, int index, QPointF leftOnBaseline) const;

private:
    Text m_text;
    std::shared_ptr<QTextLayout> m_layout;
};
} // namespace pages
