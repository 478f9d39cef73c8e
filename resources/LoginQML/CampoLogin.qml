import QtQuick 2.0

// A field of the form: its name and what is typed, in one row.
Rectangle {
    property alias texto: entrada.text
    property alias entrada: entrada
    property string nombre: ""
    property alias soloLectura: entrada.readOnly
    property Item siguiente: null
    property Item anterior: null
    property int m: 1

    width: parent ? parent.width : 0
    height: 45 * m
    color: "white"
    Text {
        id: etiqueta
        x: 15 * parent.m
        width: 110 * parent.m
        anchors.verticalCenter: parent.verticalCenter
        text: parent.nombre
        color: "#4A4A4A"
    }
    TextInput {
        id: entrada
        anchors { left: etiqueta.right; right: parent.right; rightMargin: 15 * parent.m; verticalCenter: parent.verticalCenter }
        clip: true
        KeyNavigation.tab: parent.siguiente
        KeyNavigation.backtab: parent.anterior
        selectByMouse: true
        activeFocusOnPress: !readOnly
        color: readOnly ? "#8A8A8F" : "black"
        // Elsewhere the keyboard goes by itself.
        onActiveFocusChanged: if (!activeFocus && theLogin.sysInfo().getOsString().indexOf("iOS") < 0) Qt.inputMethod.hide()
    }
    MouseArea {
        anchors.fill: etiqueta
        onClicked: entrada.forceActiveFocus()
    }
    Rectangle { anchors.bottom: parent.bottom; width: parent.width; height: 1; color: "#CECED2" }
}
