#include "scanner/field_state.h"
#include <QVariant>

std::optional<FieldState> FieldState::of(QObject *field)
{
    if (!field || (!field->inherits("QQuickTextInput") && !field->inherits("QQuickTextEdit")))
        return std::nullopt;
    FieldState state;
    state.m_field = field;
    state.m_text = field->property("text").toString();
    state.m_cursor = field->property("cursorPosition").toInt();
    const int start = field->property("selectionStart").toInt();
    state.m_anchor = start == state.m_cursor ? field->property("selectionEnd").toInt() : start;
    return state;
}

void FieldState::putBack() const
{
    // A field without the keyboard may stand for something else by now.
    if (!m_field || !m_field->property("activeFocus").toBool()) return;
    if (m_field->property("text") != m_text) {
        m_field->setProperty("text", m_text);
        if (m_field->inherits("QQuickTextInput")) QMetaObject::invokeMethod(m_field, "textEdited");
    }
    QMetaObject::invokeMethod(m_field, "select", Q_ARG(int, m_anchor), Q_ARG(int, m_cursor));
}
