import Quorvan.Catalogue
import Quorvan.Components

ValueField {
    maximumLength: 11
    validator: DecimalInputFormatter {}
}
