import QtQuick
import Quorvan.Components
import Quorvan.Catalogue

ValueField {
    validator: DigitInputFormatter { digits: 6 }
}
