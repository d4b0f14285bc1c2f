#pragma once
#include "business/add_busines_provider.h"
#include "core/clock.h"
#include "core/fonts.h"
#include "core/page_kinds.h"
#include "core/pages.h"
#include "dialogs/dialogs.h"
#include "dialogs/messages.h"
#include "navigation/panel_navigation_provider.h"
#include "navigation/root_navigator.h"
#include "testing/sign_in.h"
#include "testing/stand_in_server.h"
#include "testing/test_window.h"
#include <QElapsedTimer>
#include <QJsonArray>
#include <QQuickItem>

using namespace Qt::StringLiterals;

// A call of the contract, the page where a user makes it, and what makes it there; F5, if nothing does.
struct OddCall {
    const char *name;
    std::function<void()> open = [] {};
    std::function<void()> ask = {};
    bool isQuestion = false;
};
Q_DECLARE_METATYPE(OddCall)

class OddReplies : public QObject {
protected:
    StandInServer m_server;
    std::optional<TestWindow> m_window;

    static std::function<void()> page(const QString &name, const QVariantMap &properties = {})
    {
        return [=] { panelNavProvider->push(name, properties); };
    }
    static std::function<void()> sheet(const QString &name, const QVariantMap &properties = {})
    {
        return [=] { dialogs::childbottomsheet(name, properties); };
    }

    static void visit(const QQuickItem *item, const std::function<void(const QQuickItem *)> &look)
    {
        if (!item->isVisible() || item->opacity() == 0) return;
        look(item);
        for (const QQuickItem *child : item->childItems())
            visit(child, look);
    }

    QString words() const
    {
        QStringList words;
        visit(m_window->contentItem(), [&](const QQuickItem *item) {
            if (const QString text = item->property("text").toString(); !text.isEmpty()) words += text;
        });
        return words.join(u'\n');
    }

    // The numbers on screen, each with the text that it is in.
    QMap<double, QString> figures() const
    {
        static const QRegularExpression figure(u"(?<![0-9:])[0-9][0-9,]*(\\.[0-9]+)?(?![0-9:])"_s);
        QMap<double, QString> found;
        for (const QString &text : words().split(u'\n'))
            for (const QRegularExpressionMatch &match : figure.globalMatch(text))
                found.insert(match.captured().remove(u',').toDouble(), text.left(80));
        return found;
    }

    bool isWaiting() const
    {
        bool waits = openDialogs->waiting();
        visit(m_window->contentItem(), [&](const QQuickItem *item) {
            const QByteArray type = item->metaObject()->className();
            waits |= item->inherits("SpinnerArc") || item->inherits("LogoPainter") ||
                     type.startsWith("ShimmerLight") || type.startsWith("DotsLoadingIndicator");
        });
        return waits;
    }

    // Nothing waits or changes any more.
    [[nodiscard]] bool settles()
    {
        QString before;
        int same = 0;
        return QTest::qWaitFor(
            [&] {
                const QString now = isWaiting() ? QString() : words();
                same = !now.isEmpty() && now == before ? same + 1 : 0;
                before = now;
                return same == 2;
            },
            30'000);
    }

    void closeAll()
    {
        openDialogs->closeSheets();
        while (panelNavProvider->back()) {
        }
        while (!messages->snackBar().text.isEmpty())
            messages->nextSnackBar();
        letTimePass();
    }

    static void letTimePass() { Clock::stopAt(Clock::now() + 1000); }

    void reopen(const std::function<void()> &open)
    {
        closeAll();
        open();
    }

    // A text that reaches beyond the window, or what it lies in, to the left or right. What scrolls sideways
    // may do so.
    static bool isCutOff(const QQuickItem *text)
    {
        const double left = text->mapToScene({}).x();
        const double right = left + std::max(text->width(), text->property("contentWidth").toDouble());
        for (const QQuickItem *around = text->parentItem(); around; around = around->parentItem()) {
            if (around->property("contentWidth").toDouble() > around->width()) return false;
            if (!around->clip() && around->parentItem()) continue;
            const double edge = around->mapToScene({}).x();
            if (left < edge - 1 || right > edge + around->width() + 1) return true;
        }
        return false;
    }

    QString cutOff() const
    {
        QString found;
        visit(m_window->contentItem(), [&](const QQuickItem *item) {
            if (item->inherits("QQuickText") && !item->property("text").toString().isEmpty() &&
                isCutOff(item))
                found += item->property("text").toString().left(40) + u" | "_s;
        });
        return found;
    }

    void arrive(int width = 1280)
    {
        loadFonts();
        m_window.emplace(QSize(width, 1000));
        QVERIFY(signIn());
        QTRY_VERIFY_WITH_TIMEOUT(business->id(), 30'000);
        QVERIFY(settles());
    }

    void addRows(const QList<OddCall> &calls)
    {
        QTest::addColumn<OddCall>("call");
        for (const OddCall &call : calls)
            QTest::newRow(call.name) << call;
    }

    void tryOut()
    {
        QFETCH(OddCall, call);
        const bool isQuestion = !call.ask || call.isQuestion;
        if (!call.ask) call.ask = [this] { m_window->press(Qt::Key_F5); };
        QTest::failOnWarning(QRegularExpression(u"\\.qml(?!.*(no picture|Error decoding))"_s));
        QElapsedTimer timer;
        timer.start();
        const int first = qEnvironmentVariableIntValue("QUORVAN_ODD_SEED");
        const int count = std::max(qEnvironmentVariableIntValue("QUORVAN_ODD_SEEDS"), 1);
        for (int seed = first; seed < first + count; ++seed) {
            const char *const kind = std::array{"senseless", "absent", "figures"}[seed % 3];
            call.open();
            QVERIFY2(settles(), "opening");
            QMap<double, QString> sound = figures();
            QElapsedTimer lap;
            lap.start();
            m_server.control(u"deform"_s, {{"call", call.name}, {"seed", seed}, {"kind", kind}});
            call.ask();
            QStringList oddities;
            (void)QTest::qWaitFor([&] {
                if (QTest::currentTestFailed()) return true;
                const QJsonValue told = m_server.control(u"oddities"_s);
                for (const QJsonValue &oddity : told["oddities"].toArray())
                    oddities += oddity.toString();
                for (const QJsonValue &figure : told["figures"].toArray())
                    if (figure.toDouble() > 0) sound.insert(figure.toDouble(), {});
                return !oddities.isEmpty();
            });
            const QString odd = u"seed %1: %2"_s.arg(seed).arg(oddities.mid(0, 6).join(u"; "_s));
            const auto report = [&](const char *what, const QString &detail = {}) {
                qWarning().noquote() << what << call.name << odd << detail;
            };
            qInfo().noquote() << "ODD" << odd;
            const bool rests = settles();
            if (QTest::currentTestFailed()) return report("FAILED");
            if (oddities.isEmpty()) report("NOT REACHED");
            if (!rests) report("ENDLESS");
            if (lap.elapsed() > 3000) report("SLOW", QString::number(lap.elapsed()));
            if (const QString cut = cutOff(); !cut.isEmpty()) report("CUT", cut);
            const QMap<double, QString> shown = figures();
            closeAll();
            call.open();
            if (!settles()) report("ENDLESS OPEN");
            call.ask();
            if (!settles()) report("ENDLESS AFTER");
            sound.insert(figures());
            if (!isQuestion) continue;
            if (words().contains(u"Retry"_s)) report("RETRY");
            if (kind[0] == 'a') sound.insert(0, {});
            for (auto figure = shown.cbegin(); kind[0] != 'f' && figure != shown.cend(); ++figure)
                if (!sound.contains(figure.key()))
                    report("INVENTED", QString::number(figure.key()) + " in " + figure.value());
            closeAll();
        }
        closeAll();
        qWarning() << "TIME" << timer.elapsed() << call.name;
    }
};
