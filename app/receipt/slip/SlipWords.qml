import Quorvan.Receipt

SlipText {
    required property slipRow row

    topPadding: row.underlined || row.size > 13 ? 5 : 2
    bottomPadding: 2
    text: row.text
    size: row.size
    bold: row.bold
    start: !row.centred
    font.underline: row.underlined
}
