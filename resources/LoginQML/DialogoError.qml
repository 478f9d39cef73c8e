import QtQuick 2.0

// Says something until it is dismissed; shown while it has a text.
Rectangle {
    id: dialogo
    property string texto: ""
    property int m: 1

    anchors.fill: parent
    color: "#66000000"
    visible: texto !== ""
    onVisibleChanged: if (visible) forceActiveFocus()
    Keys.onPressed: {
        if (event.key === Qt.Key_Return || event.key === Qt.Key_Enter || event.key === Qt.Key_Escape)
            texto = "";
        event.accepted = true;
    }

    MouseArea { anchors.fill: parent } // nothing below is clicked

    Rectangle {
        anchors.centerIn: parent
        width: Math.min(270 * dialogo.m, dialogo.width - 20 * dialogo.m)
        height: mensaje.height + ok.height + 50 * dialogo.m
        radius: 13
        color: "white"
        Text {
            id: mensaje
            objectName: "mensaje"
            anchors { top: parent.top; left: parent.left; right: parent.right; margins: 20 * dialogo.m }
            text: dialogo.texto
            textFormat: Text.PlainText
            wrapMode: Text.WrapAtWordBoundaryOrAnywhere
            horizontalAlignment: Text.AlignHCenter
        }
        Text {
            id: ok
            anchors { bottom: parent.bottom; horizontalCenter: parent.horizontalCenter; bottomMargin: 14 * dialogo.m }
            text: "OK"
            color: "#007AFF"
            font.bold: true
        }
        MouseArea { anchors.fill: parent; onClicked: dialogo.texto = "" }
    }
}
