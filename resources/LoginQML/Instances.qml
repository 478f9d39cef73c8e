import QtQuick 2.0
import "storageRegistro.js" as Almacen

// The applications of the server that somebody has signed in to, each one click away.
Rectangle {
    id: pagina

    property int u: medida.height
    property int m: Math.max(1, Math.floor(u / 12))
    property var infoLogin: null
    property string conexion: ""

    width: 20 * u
    height: 25 * u
    color: infoLogin && infoLogin.color ? infoLogin.color : "#B99100"

    Text { id: medida; text: "a"; font.pointSize: 10; visible: false }

    Component.onCompleted: {
        theInstances.setWindowTitle(qsTr("Selecciona la aplicación..."));
        var peticion = new XMLHttpRequest();
        peticion.onreadystatechange = function() {
            if (peticion.readyState === XMLHttpRequest.DONE)
                lee(peticion.responseText);
        };
        peticion.open("GET", "file://" + encodeURI(theInstances.applicationDirPath()) + "/Login.json");
        peticion.setRequestHeader("Content-Type", "application/json; charset=utf-8");
        peticion.send();
    }

    function lee(texto) {
        try {
            infoLogin = texto ? JSON.parse(texto) : null;
        } catch (e) {
            console.log("Login.json: " + e);
        }
        // The login page keeps those of the file apart from the user's own.
        var delFichero = infoLogin && infoLogin.zrl && infoLogin.zrl.length > 0;
        Almacen.inicializaDB(delFichero ? "_" + infoLogin.id : "", claveConexiones);
        var actual = Almacen.getCurrentConexion();
        conexion = actual ? actual.nombre || actual.dominio : "";
    }

    function elige(fila) {
        theInstances.setInstance(fila);
        theInstances.accept();
    }

    Timer {
        interval: 10
        running: true
        onTriggered: if (lista.count === 1) pagina.elige(0); else lista.visible = true
    }

    Item {
        id: cabecera
        width: parent.width
        height: 45 * pagina.m
        Image {
            id: atras
            x: 5 * pagina.m
            anchors.verticalCenter: parent.verticalCenter
            width: 32 * pagina.m
            height: width
            sourceSize: Qt.size(width, height)
            fillMode: Image.PreserveAspectFit
            source: "arrow-white.svg"
            opacity: pulsaSalir.pressed ? 0.5 : 1
        }
        Text {
            id: salir
            anchors { left: atras.right; verticalCenter: parent.verticalCenter }
            text: qsTr("Salir")
            color: pulsaSalir.pressed ? "#80FFFFFF" : "white"
            font.weight: Font.DemiBold
        }
        MouseArea {
            id: pulsaSalir
            objectName: "salir"
            anchors { left: atras.left; right: salir.right }
            height: parent.height
            onClicked: theInstances.reject()
        }
    }
    Rectangle { id: linea; anchors.top: cabecera.bottom; width: parent.width; height: pagina.m; color: "#CECED2" }
    Rectangle {
        id: barra
        anchors.top: linea.bottom
        width: parent.width
        height: 50 * pagina.m
        color: "gray"
        Text {
            anchors { fill: parent; margins: 5 * pagina.m }
            horizontalAlignment: Text.AlignHCenter
            verticalAlignment: Text.AlignVCenter
            elide: Text.ElideRight
            textFormat: Text.PlainText
            text: pagina.conexion
            color: "white"
        }
    }
    Rectangle {
        anchors { top: barra.bottom; bottom: parent.bottom }
        width: parent.width
        color: "white"
    }
    ListView {
        id: lista
        objectName: "lista"
        anchors { top: barra.bottom; bottom: parent.bottom }
        width: parent.width
        visible: false
        clip: true
        focus: true
        model: theInstances.instancesModel()
        currentIndex: -1
        highlightMoveDuration: 300
        highlight: Rectangle { color: "lightgray"; radius: 5 }
        Keys.onPressed: {
            var filas = Math.round(height / (60 * pagina.m)), k = event.key;
            if ((k === Qt.Key_Return || k === Qt.Key_Enter) && currentIndex >= 0)
                pagina.elige(currentIndex);
            else if (k === Qt.Key_Home)
                currentIndex = 0;
            else if (k === Qt.Key_End)
                currentIndex = count - 1;
            else if (k === Qt.Key_PageUp)
                currentIndex = Math.max(0, currentIndex - filas);
            else if (k === Qt.Key_PageDown)
                currentIndex = Math.min(count - 1, currentIndex + filas);
            else
                return;
            event.accepted = true;
        }
        delegate: Rectangle {
            width: lista.width
            height: 60 * pagina.m
            color: pulsa.pressed ? "lightgray" : "transparent"
            Image {
                id: dibujo
                x: 16 * pagina.m
                anchors.verticalCenter: parent.verticalCenter
                width: 32 * pagina.m
                height: width
                fillMode: Image.PreserveAspectFit
                asynchronous: true
                cache: false
                source: decoration
                onStatusChanged: if (status === Image.Error) source = "screen.svg"
            }
            Text {
                anchors { left: dibujo.right; leftMargin: 10 * pagina.m; right: flecha.left; verticalCenter: parent.verticalCenter }
                elide: Text.ElideRight
                textFormat: Text.PlainText
                text: display
            }
            Image {
                id: flecha
                anchors { right: parent.right; rightMargin: 10 * pagina.m; verticalCenter: parent.verticalCenter }
                width: 32 * pagina.m
                height: width
                sourceSize: Qt.size(width, height)
                fillMode: Image.PreserveAspectFit
                source: "arrow.svg"
                opacity: 0.5
                rotation: 180
            }
            Rectangle { anchors.bottom: parent.bottom; width: parent.width; height: pagina.m; color: "lightgray" }
            MouseArea { id: pulsa; anchors.fill: parent; onClicked: pagina.elige(index) }
        }
    }
}
