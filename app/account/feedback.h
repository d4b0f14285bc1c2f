#pragma once
#include <QCoroTask>
#include <QObject>
#include <QtQml/qqmlregistration.h>

// What the user thinks of the program.
class Feedback : public QObject {
    Q_OBJECT
    QML_ANONYMOUS
    Q_PROPERTY(bool isSubmittingFeedback READ isSubmittingFeedback NOTIFY changed)
    Q_PROPERTY(bool isFeedbackSent READ isFeedbackSent NOTIFY changed)
public:
    using QObject::QObject;

    // With a rating from "0.5" to "5.0". Afterwards the browser opens, for a public review.
    QCoro::Task<bool> Submitreview(QString text, QString rating);

    bool isSubmittingFeedback() const { return m_isSubmitting; }
    bool isFeedbackSent() const { return m_isSent; }

Q_SIGNALS:
    void changed();

private:
    int m_isSubmitting = 0;
    bool m_isSent = false;
};
