import QtQuick 2.0
import "storageRegistro.js" as Almacen

// The connections of a user, one click away. They are his own, or those of the Login.json beside the program.
Rectangle {
    id: pagina

    property int n: medida.height
    property int m: Math.max(1, Math.floor(n / 12))
    property color colorBase: "#B99100"
    property string estado: "DB_LISTA"
    readonly property bool enLista: estado === "DB_LISTA" || estado === "FIC_LISTA"
    readonly property bool enFicha: estado === "DB_FICHA" || estado === "DB_NUEVO" || estado === "FIC_FICHA"
    property int fila: -1 ///< of the connection in the form; -1 for a new one

    width: 20 * n
    height: 1.618 * width
    color: "white"

    Text { id: medida; text: "a"; font.pointSize: 10; visible: false }
    ListModel { id: conexiones }

    Component.onCompleted: {
        theLogin.setWindowTitle("Zintra zClient");
        var peticion = new XMLHttpRequest();
        peticion.onreadystatechange = function() {
            if (peticion.readyState === XMLHttpRequest.DONE)
                lee(peticion.responseText);
        };
        peticion.open("GET", "file://" + encodeURI(theLogin.applicationDirPath()) + "/Login.json");
        peticion.setRequestHeader("Content-Type", "application/json; charset=utf-8");
        peticion.send();
        automatica.start();
    }

    function lee(texto) {
        var config = null;
        try {
            config = texto ? JSON.parse(texto) : null;
        } catch (e) {
            console.log("Login.json: " + e);
        }
        if (!config || typeof config !== "object") {
            console.log("El fichero Login.json está vacío, se asume la falta de configuración");
            Almacen.inicializaDB("", claveConexiones);
            Almacen.getConexiones(conexiones);
            theLogin.setWindowTitle("Zintra");
            return;
        }
        if (config.title)
            theLogin.setWindowTitle(config.title);
        if (config.ico)
            theLogin.setWindowIcon(theLogin.applicationDirPath() + "/" + config.ico);
        if (config.color)
            colorBase = config.color;
        if (config.zrl && config.zrl.length > 0) {
            Almacen.inicializaDB("_" + config.id, claveConexiones);
            estado = Almacen.setConexiones(conexiones, config.zrl) === 1 ? "CONECTANDO" : "FIC_LISTA";
        } else {
            Almacen.inicializaDB("", claveConexiones);
            Almacen.getConexiones(conexiones);
        }
    }

    /// The form opens with the reason when there is no session.
    function conecta(i) {
        var c = conexiones.get(i), error = "";
        if (c.usuario !== "") {
            theLogin.setServer(c.dominio);
            theLogin.setUser(c.usuario);
            theLogin.setPassword(c.passwd);
            theLogin.accept();
            error = theLogin.errorText();
            if (error === "")
                return;
            error += qsTr(".\nRevisa la configuración de %1\n%2").arg(c.nombre).arg(theLogin.server());
        } else {
            error = qsTr("No hay definido un usuario.\nRevisa la configuración de %1\n%2").arg(c.nombre).arg(c.dominio);
        }
        abreFicha(i);
        dialogoError.texto = error;
    }

    function abreFicha(i) {
        var c = i < 0 ? {dominio: "zatp://", nombre: "", usuario: "", passwd: ""} : conexiones.get(i);
        fila = i;
        nombre.texto = c.nombre;
        servidor.texto = c.dominio;
        usuario.texto = c.usuario;
        passwd.texto = c.passwd;
        estado = i < 0 ? "DB_NUEVO" : estado === "DB_LISTA" || estado === "DB_FICHA" ? "DB_FICHA" : "FIC_FICHA";
        (estado === "FIC_FICHA" ? usuario : nombre).entrada.forceActiveFocus();
    }

    function vuelve() {
        estado = estado === "FIC_FICHA" ? "FIC_LISTA" : "DB_LISTA";
        lista.forceActiveFocus();
    }

    function guarda() {
        var dominio = servidor.texto.toLowerCase();
        var id = Almacen.setConfig(fila < 0 ? null : conexiones.get(fila).id, dominio, nombre.texto, usuario.texto,
                                   passwd.texto, 1, 1);
        var c = {id: id, dominio: dominio, nombre: nombre.texto, usuario: usuario.texto, passwd: passwd.texto,
                 icono: fila < 0 ? "" : conexiones.get(fila).icono, bGuardarPasswd: 1, bCurrent: 1};
        if (fila < 0) {
            conexiones.append(c);
            lista.currentIndex = conexiones.count - 1;
        } else {
            conexiones.set(fila, c);
        }
        vuelve();
    }

    function borra() {
        Almacen.delConfig(conexiones.get(fila).id);
        conexiones.clear();
        Almacen.getConexiones(conexiones);
        vuelve();
    }

    Timer {
        id: automatica
        interval: 200
        onTriggered: if (pagina.estado === "CONECTANDO" && conexiones.count === 1) pagina.conecta(0)
    }

    Text {
        anchors.centerIn: parent
        visible: pagina.estado === "CONECTANDO"
        text: qsTr("Conectando...")
        color: pagina.colorBase
        font.pointSize: 16
    }

    // The list
    Item {
        anchors.fill: parent
        visible: pagina.estado !== "CONECTANDO"

        Rectangle {
            id: cabecera
            width: parent.width
            height: 45 * pagina.m
            color: pagina.colorBase
            Text { anchors.centerIn: parent; text: qsTr("Conexiones"); color: "white"; font.bold: true }
            Item {
                objectName: "anadir"
                anchors.right: parent.right
                width: parent.height
                height: parent.height
                visible: pagina.estado.indexOf("DB_") === 0
                Rectangle { anchors.centerIn: parent; width: 16 * pagina.m; height: 2 * pagina.m; color: "white" }
                Rectangle { anchors.centerIn: parent; width: 2 * pagina.m; height: 16 * pagina.m; color: "white" }
                MouseArea { anchors.fill: parent; onClicked: pagina.abreFicha(-1) }
            }
        }
        Column {
            anchors { verticalCenter: parent.verticalCenter; left: parent.left; right: parent.right; margins: 20 * pagina.m }
            spacing: 10 * pagina.m
            visible: conexiones.count === 0
            Text { width: parent.width; horizontalAlignment: Text.AlignHCenter; text: qsTr("No hay conexiones"); color: "#4A4A4A"; font.pointSize: 14 }
            Text {
                width: parent.width
                horizontalAlignment: Text.AlignHCenter
                wrapMode: Text.WordWrap
                text: qsTr("Haz tab sobre el botón + de la barra superior")
                color: "#4A4A4A"
            }
        }
        ListView {
            id: lista
            objectName: "lista"
            anchors { top: cabecera.bottom; bottom: parent.bottom; left: parent.left; right: parent.right }
            clip: true
            focus: true
            model: conexiones
            currentIndex: -1
            highlightMoveDuration: 300
            highlight: Rectangle { color: "#EFEFF4" }
            Keys.enabled: pagina.enLista
            Keys.onPressed: {
                var pagina_ = Math.round(height / (60 * pagina.m)), k = event.key;
                if ((k === Qt.Key_Return || k === Qt.Key_Enter) && currentIndex >= 0) {
                    Almacen.setCurrent(conexiones.get(currentIndex).id);
                    pagina.conecta(currentIndex);
                } else if ((k === Qt.Key_Space || k === Qt.Key_Right) && currentIndex >= 0) {
                    pagina.abreFicha(currentIndex);
                } else if (k === Qt.Key_Insert && pagina.estado === "DB_LISTA") {
                    pagina.abreFicha(-1);
                } else if (k === Qt.Key_Home) {
                    currentIndex = 0;
                } else if (k === Qt.Key_End) {
                    currentIndex = count - 1;
                } else if (k === Qt.Key_PageUp) {
                    currentIndex = Math.max(0, currentIndex - pagina_);
                } else if (k === Qt.Key_PageDown) {
                    currentIndex = Math.min(count - 1, currentIndex + pagina_);
                } else {
                    return;
                }
                event.accepted = true;
            }
            delegate: Item {
                width: lista.width
                height: 60 * pagina.m
                Image {
                    id: dibujo
                    x: 15 * pagina.m
                    anchors.verticalCenter: parent.verticalCenter
                    width: 32 * pagina.m
                    height: width
                    sourceSize: Qt.size(width, height)
                    fillMode: Image.PreserveAspectFit
                    source: icono !== "" ? "file://" + encodeURI(theLogin.applicationDirPath() + "/" + icono) : "screen.svg"
                }
                Text {
                    anchors { left: dibujo.right; leftMargin: 12 * pagina.m; right: flecha.left; verticalCenter: parent.verticalCenter }
                    elide: Text.ElideRight
                    text: nombre !== "" ? nombre : dominio.replace(/^zatps?:\/\//, "")
                }
                Image {
                    id: flecha
                    anchors { right: parent.right; rightMargin: 12 * pagina.m; verticalCenter: parent.verticalCenter }
                    width: 16 * pagina.m
                    height: width
                    sourceSize: Qt.size(width, height)
                    source: "arrow.svg"
                    opacity: 0.5
                    rotation: 180
                }
                Rectangle { anchors.bottom: parent.bottom; width: parent.width; height: 1; color: "#CECED2" }
                MouseArea {
                    anchors.fill: parent
                    onClicked: {
                        lista.currentIndex = index;
                        Almacen.setCurrent(conexiones.get(index).id);
                        pagina.conecta(index);
                    }
                    onPressAndHold: pagina.abreFicha(index)
                }
            }
        }
    }

    // The form
    Rectangle {
        id: ficha
        width: parent.width
        height: parent.height
        x: pagina.enFicha ? 0 : width
        visible: x < width
        color: "#EFEFF4"
        Behavior on x { NumberAnimation { duration: 250; easing.type: Easing.InOutQuad } }
        Keys.onEscapePressed: pagina.vuelve()
        Keys.onReturnPressed: pagina.guarda()
        Keys.onEnterPressed: pagina.guarda()

        Rectangle {
            id: barra
            width: parent.width
            height: 45 * pagina.m
            color: pagina.colorBase
            Text {
                anchors.centerIn: parent
                text: pagina.estado === "DB_NUEVO" ? qsTr("Nueva conexión") : qsTr("Editar conexión")
                color: "white"
                font.bold: true
            }
            Image {
                id: atras
                x: 8 * pagina.m
                anchors.verticalCenter: parent.verticalCenter
                width: 20 * pagina.m
                height: width
                sourceSize: Qt.size(width, height)
                source: "arrow-white.svg"
            }
            Text { anchors { left: atras.right; verticalCenter: parent.verticalCenter } text: qsTr("Atrás"); color: "white" }
            MouseArea { width: 80 * pagina.m; height: parent.height; onClicked: pagina.vuelve() }
            Text {
                anchors { right: parent.right; rightMargin: 12 * pagina.m; verticalCenter: parent.verticalCenter }
                visible: pagina.estado === "DB_FICHA"
                text: qsTr("Borrar")
                color: "white"
                MouseArea { anchors.fill: parent; onClicked: pagina.borra() }
            }
        }
        Column {
            anchors { top: barra.bottom; topMargin: 20 * pagina.m; left: parent.left; right: parent.right }
            CampoLogin {
                id: nombre
                m: pagina.m
                nombre: qsTr("Nombre")
                entrada.objectName: "nombre"
                soloLectura: pagina.estado === "FIC_FICHA"
                siguiente: servidor.entrada
                anterior: passwd.entrada
            }
            CampoLogin {
                id: servidor
                m: pagina.m
                nombre: qsTr("Servidor")
                entrada.objectName: "servidor"
                soloLectura: pagina.estado === "FIC_FICHA"
                entrada.font.capitalization: Font.AllLowercase
                siguiente: usuario.entrada
                anterior: nombre.entrada
            }
            CampoLogin {
                id: usuario
                m: pagina.m
                nombre: qsTr("Usuario")
                entrada.objectName: "usuario"
                siguiente: passwd.entrada
                anterior: servidor.entrada
            }
            CampoLogin {
                id: passwd
                m: pagina.m
                nombre: qsTr("Contraseña")
                entrada.objectName: "passwd"
                entrada.echoMode: TextInput.Password
                siguiente: nombre.entrada
                anterior: usuario.entrada
            }
            Item { width: 1; height: 20 * pagina.m }
            Rectangle {
                anchors.horizontalCenter: parent.horizontalCenter
                width: parent.width - 30 * pagina.m
                height: 45 * pagina.m
                radius: 4 * pagina.m
                color: pulsa.pressed ? Qt.lighter(pagina.colorBase) : pagina.colorBase
                Text { anchors.centerIn: parent; text: qsTr("Guardar"); color: "white"; font.bold: true }
                MouseArea { id: pulsa; objectName: "guardar"; anchors.fill: parent; onClicked: pagina.guarda() }
            }
        }
    }

    DialogoError {
        id: dialogoError
        objectName: "dialogoError"
        m: pagina.m
        onTextoChanged: if (texto === "" && pagina.enFicha) (pagina.estado === "FIC_FICHA" ? usuario : nombre).entrada.forceActiveFocus()
    }
}
