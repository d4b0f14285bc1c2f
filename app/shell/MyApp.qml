import Quorvan.Components

// The whole window.
WindowLayers {}
