#include "components/frames/voice_note.h"
#include "testing/screen.h"
#include "testing/testing.h"

using namespace Qt::StringLiterals;

class SilentPlayer : public VoicePlayer {
public:
    void playFromStart() override { plays = true; }
    void pause() override { plays = false; }

    bool plays = false;
};

class VoiceNoteTest : public QObject {
    Q_OBJECT
private Q_SLOTS:
    void standsAboveTheTitleWhileItIsHeard()
    {
        Screen screen("CustomAppBar { width: 400 }");
        const auto height = [&] { return screen.rootObject()->implicitHeight(); };
        voiceNote->playPause(true); // there is none
        QCOMPARE(height(), 56);

        auto *player = new SilentPlayer;
        voiceNote->setVoicePlayer(std::unique_ptr<VoicePlayer>(player));
        voiceNote->playPause(true);
        QVERIFY(player->plays);
        QCOMPARE(height(), 112);

        QQuickItem *close = screen.item(u"closeVoiceNote"_s);
        QTRY_VERIFY(close->x() > 300);
        screen.click(close);
        QVERIFY(!player->plays);
        QCOMPARE(height(), 56);
    }
};

QUORVAN_TEST(VoiceNoteTest)
#include "tst_voice_note.moc"
