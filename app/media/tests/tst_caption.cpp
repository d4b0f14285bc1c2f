#include "testing/screen.h"
#include "testing/testing.h"

class CaptionTest : public QObject {
    Q_OBJECT
private Q_SLOTS:
    void growsToSixLines()
    {
        Screen screen(R"(import Quorvan.Media
            Rectangle {
                width: 400; height: 300
                color: "slategray"
                ChatField {
                    objectName: "caption"
                    width: parent.width
                    anchors.bottom: parent.bottom
                    leading: Icon { name: "photo_library"; color: "white" }
                    trailing: RoundedConatiner { color: Theme.primaryColor; contentItem: Icon { name: "send"; color: "white" } }
                }
            })");
        QQuickItem *caption = screen.item("caption");
        QList<double> heights;
        for (const QString &text : {"", "1\n2", "1\n2\n3\n4\n5\n6", "1\n2\n3\n4\n5\n6\n7"}) {
            caption->setProperty("text", text);
            screen.grabWindow(); // lays it out
            heights += caption->height();
        }
        QVERIFY(heights[0] < heights[1] && heights[1] < heights[2]);
        QCOMPARE(heights[3], heights[2]);
    }
};

QUORVAN_TEST(CaptionTest)
#include "tst_caption.moc"
