#include "core/pages/errand.h"
#include "core/pages/this_page.h"
#include <QCoreApplication>
#include <QInputEvent>

static std::shared_ptr<const Errand> current;

namespace {
// A click or key is offered to one item after the other until one takes it; the first lies in the page.
class InputWatch : public QObject {
public:
    using QObject::QObject;

    bool eventFilter(QObject *watched, QEvent *event) override
    {
        const bool isInput = event->type() == QEvent::MouseButtonPress ||
                             event->type() == QEvent::TouchBegin || event->type() == QEvent::KeyPress ||
                             event->type() == QEvent::ShortcutOverride;
        if (!isInput || watched->isWindowType()) return false;
        const std::pair input(event->type(), static_cast<QInputEvent *>(event)->timestamp());
        if (std::exchange(m_last, input) == input) return false;
        if (const OpenPage *page = ThisPage::of(watched)) current = page->errand();
        return false;
    }

private:
    std::pair<QEvent::Type, quint64> m_last;
};
} // namespace

void Errand::begin()
{
    current.reset();
}

std::shared_ptr<const Errand> Errand::of(const QString &page, const QVariantMap &properties)
{
    static QPointer<InputWatch> watch;
    if (!watch && qApp) qApp->installEventFilter(watch = new InputWatch(qApp));
    if (!current) current = std::make_shared<const Errand>(Errand{page, properties});
    return current;
}
