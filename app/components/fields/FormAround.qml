pragma Singleton
import QtQuick
import Quorvan.Components

// For a field that Qt would have keep the Enter for itself.
QtObject {
    // Does what Enter does in the form around the field. False: there is none.
    function goOn(field, event) {
        let form = field.parent
        while (form && !(form instanceof Form)) form = form.parent
        if (form) (form as Form).goOn(event)
        return form !== null
    }
}
