import QtQuick
import Quorvan.Catalogue

ValueField {
    validator: RegularExpressionValidator { regularExpression: /[0-9]{0,6}/ }
}
