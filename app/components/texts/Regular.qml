import QtQuick
import Quorvan.Core

// The general text. Shown as it is written, never interpreted; centred unless `start` is set.
ShortText {
    property int size: Theme.Body
    property int fontWeight: Font.Normal
    property string fontFamily: "Manrope"
    property bool start: false
    property int lines: 0 // 0 wraps freely; otherwise this many, cut with an ellipsis
    property int leastSize: 0 // to which a line shrinks before it is cut

    text: "" // see ShortText
    textFormat: Text.PlainText
    color: Theme.text
    font.family: fontFamily
    font.pixelSize: size
    font.weight: fontWeight
    font.wordSpacing: fontFamily === "Manrope" && size <= Theme.Body ? 1 : 0 // its blank is very narrow
    horizontalAlignment: start ? Text.AlignLeft : Text.AlignHCenter
    verticalAlignment: Text.AlignVCenter
    fontSizeMode: leastSize > 0 ? Text.HorizontalFit : Text.FixedSize
    minimumPixelSize: leastSize
    wrapMode: lines > 0 ? Text.NoWrap : Text.Wrap
    maximumLineCount: lines > 0 ? lines : 2147483647
    elide: lines > 0 ? Text.ElideRight : Text.ElideNone
}
