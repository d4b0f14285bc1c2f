import Quorvan.Catalogue
import Quorvan.Components

// What one unit costs: of goods by the gram less than a paisa.
ValueField {
    maximumLength: 15
    validator: DecimalInputFormatter { decimals: 6 }
}
