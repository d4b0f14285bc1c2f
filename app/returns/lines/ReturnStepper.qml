import QtQuick
import Quorvan.Components

// How much comes back of a line without batches or serial numbers. Where a fraction was billed it is only stepped.
QuantityStepper {
    required property string returned
    required property string billed

    isCompact: true
    whenEmpty: 1
    whyWhole: qsTr("returnedwhole")
    readOnly: !Number.isInteger(Number(billed))
    quantity: Number(returned)
    shown: returned
    hasLess: Number(returned) > 1
}
