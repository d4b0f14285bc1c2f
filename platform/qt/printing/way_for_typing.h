#pragma once
#include <QCoreApplication>
#include <QDialog>
#include <QKeyEvent>
#include <QWindow>

// Closes a dialog that has come by itself as soon as its user types on without having looked at it. The
// window beneath gets what he types.
class WayForTyping : public QObject {
public:
    static constexpr int made = QDialog::Accepted + 1; // the dialog's result

    WayForTyping(QDialog *dialog, QWindow *beneath) : QObject(dialog), m_dialog(dialog), m_beneath(beneath)
    {
        dialog->windowHandle()->installEventFilter(this);
    }

private:
    bool eventFilter(QObject *window, QEvent *event) override
    {
        const bool isMade = m_dialog->result() == made, isPress = event->type() == QEvent::KeyPress;
        if (event->type() == QEvent::MouseButtonPress) window->removeEventFilter(this);
        if (!isPress && !(isMade && event->type() == QEvent::KeyRelease)) return false;

        const auto &key = static_cast<const QKeyEvent &>(*event);
        if (!isMade && !typesOn(key)) {
            // Shift, and the function keys behind it, do nothing in the dialog.
            if (key.key() < Qt::Key_Shift) window->removeEventFilter(this);
            return false;
        }
        handOn(key);
        if (!isMade) m_dialog->done(made);
        return true;
    }

    static bool typesOn(const QKeyEvent &key)
    {
        const bool isCommand = key.modifiers() & (Qt::ControlModifier | Qt::AltModifier | Qt::MetaModifier);
        const bool isText = !key.text().isEmpty() && key.text().front().isLetterOrNumber();
        return key.key() == Qt::Key_F2 || (isText && !isCommand);
    }

    // A window without the keyboard has no field for them.
    void handOn(const QKeyEvent &key)
    {
        const auto send = [window = m_beneath, copy = std::shared_ptr<QKeyEvent>(key.clone())] {
            QCoreApplication::sendEvent(window, copy.get());
        };
        connect(m_beneath, &QWindow::activeChanged, m_beneath, send, Qt::SingleShotConnection);
    }

    QDialog *m_dialog;
    QWindow *m_beneath;
};
