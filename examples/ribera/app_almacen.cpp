/*
 * Adds the forms, lists and actions for stock movements and reorder notices to a caja.
 * AplicacionAlmacen makes a form before the grid that edits with it, then the processes that hand
 * over records, and last the actions, which lead from a process to a view of its records or open a
 * form for a new one. Tareas shows the same notices as the AVISOS action, but on a QML page.
 * Objects are referred to by kind and id, so a grid and an action can both be called MOVIMIENTOS.
 * AplicacionArticulos has to run first, since one of its grids gets its form here.
 */
#include "examples/ribera/Solucion.h"
#include "examples/ribera/Vistas.h"

#include "core/kinds/PVCListaQML.h"

// The warehouse: what came in, what was corrected, and what has to be ordered.

/// What has to be done today, as the person at the counter likes to read it. Its text is the article and, behind a bar,
/// what is left of it.
static const char* const paginaDeTareas = R"qml(import QtQuick 2.15

Rectangle {
    width: 520; height: 420
    color: paleta.window
    SystemPalette { id: paleta }
    Text {
        id: titulo
        x: 16; y: 12
        readonly property bool ingles: Qt.locale().name.substring(0, 2) === "en"
        text: lista.count ? (ingles ? "To order today: " : "Por pedir hoy: ") + lista.count
                          : ingles ? "Nothing to order" : "No hay nada que pedir"
        font.pixelSize: 20; font.bold: true; color: paleta.windowText
    }
    ListView {
        id: lista
        objectName: "theListView"
        signal selectionChanged(int n)
        signal itemActivated(int n)
        anchors { fill: parent; margins: 12; topMargin: 48 }
        clip: true; spacing: 6; focus: true
        model: theListModel
        highlightMoveDuration: 100
        onCurrentIndexChanged: selectionChanged(currentIndex)
        Keys.onReturnPressed: itemActivated(currentIndex)
        delegate: Rectangle {
            property var partes: display === undefined ? ["...", ""] : display.split("|")
            width: lista.width; height: 56; radius: 6
            property color letra: ListView.isCurrentItem ? paleta.highlightedText : paleta.text
            color: ListView.isCurrentItem ? paleta.highlight : paleta.base
            border.color: paleta.mid
            Text {
                x: 14; y: 8; width: parent.width - 28; elide: Text.ElideRight
                text: partes[0]; font.pixelSize: 15; font.bold: true; color: parent.letra
            }
            Text { x: 14; y: 30; text: partes[1]; font.pixelSize: 13; color: parent.letra }
            MouseArea {
                anchors.fill: parent
                onClicked: { lista.forceActiveFocus(); lista.currentIndex = index }
                onDoubleClicked: lista.itemActivated(index)
            }
        }
    }
}
)qml";

static void Tareas(ZCMapCaja* caja, const ZCMapObjeto* avisos)
{
    // Clients get a copy of what lies in this folder.
    ZCBankDir* paginas = caja->GetBank().NewItemDir(QStringLiteral("paginas"));
    paginas->SetParaDiscoCliente(true);
    // The page does not define theListModel and does not handle its own signals selectionChanged
    // and itemActivated: these names are its link to the viewer outside, so they have to stay as
    // they are. A row whose text is still undefined shows "..." until it has one.
    paginas->NewItemFile(QStringLiteral("tareas.qml"))->SetContenido(paginaDeTareas);
    ZCMapObjeto* tareas = Nuevo(caja, moPVCListaQML, "TAREAS", "Tareas del día", Busca(caja, moTabla, "AVISOS"));
    // The path repeats the names of the folder and the file made above; if one changes, the other
    // has to follow.
    SetPathFileScriptPVCListaQML(tareas, QStringLiteral("(CurrentProject)/paginas/tareas.qml"));
    SetResizeModeListaQML(tareas, rqExpandir);
    // The delegate splits this text at the bar and shows the first two parts, the name in bold and
    // the rest below it. With 3 left and a minimum of 10, the second part is the text QUEDAN_DE
    // filled with "3" and "10", in this order.
    SetFormulaContenidoPVCListaQML(tareas, Formula("#ARTICULO.NAME+\"|\"+fill(~ribera.zca@QUEDAN_DE,formatNumber("
                                                   "#ARTICULO.EXISTENCIAS,0),formatNumber(#ARTICULO.MINIMO,0))"));
    const ZCIdentificadorTotal aviso = Total(caja, moFormulario, "AVISO");
    SetFormularioModificacionPVCListaQML(tareas, aviso);
    SetFormularioBajaPVCListaQML(tareas, aviso);
    Accion(caja, "TAREAS", "Tareas del día", "AVISO", {Total(avisos), Total(tareas)}, "Lo que hay que pedir hoy");
}

void AplicacionAlmacen(ZCMapCaja* caja)
{
    // Seven fields follow, which gives a height of 70 + 7 * 30 = 280. Another field needs a higher
    // count here.
    Formulario movimiento(caja, "MOVIMIENTO", "Movimiento de almacén", "MOVIMIENTOS", "ALMACEN", 460,
                          Formulario::Alto(7));
    movimiento.DiceCual("MOVIMIENTO");
    movimiento.Pequeno();
    // Names and editors take 120 + 308 = 428, which leaves 16 at either side of the 460 of the
    // form.
    movimiento.Columna(16, 16, 120, 308);
    movimiento.Campo("#FECHA", 140);
    movimiento.Campo("#ARTICULO.NAME");
    movimiento.SoloLectura("#ARTICULO.EXISTENCIAS", 120);
    movimiento.Campo("#MOTIVO", 160);
    movimiento.Campo("#UNIDADES", 120);
    movimiento.SoloLectura("#QUEDARAN", 120);
    movimiento.Campo("#NOTA");
    movimiento.Botones();
    // The last entry of each check is the id of a control, which is the formula without its "#"
    // and with "_" for the dot: #ARTICULO.NAME becomes ARTICULO_NAME. Units may be negative, only
    // zero is refused, and a movement may be dated today but not later.
    movimiento.Comprueba({{"#ARTICULO=\"\"", "~ribera.zca@FALTA_ARTICULO", "ARTICULO_NAME"},
                          {"#UNIDADES=0", "~ribera.zca@FALTAN_UNIDADES", "UNIDADES"},
                          {"#FECHA:isEmpty()", "~ribera.zca@FALTA_FECHA", "FECHA"},
                          {"#FECHA>today()", aunNo, "FECHA"}});
    Rejilla(caja, "MOVIMIENTOS", "Movimientos de almacén", "MOVIMIENTOS", "MOVIMIENTO",
            {{"#FECHA", "Fecha", 112},
             {"#ARTICULO.NAME", "Artículo", 230},
             {"#MOTIVO.NAME", "Motivo", 110},
             {"#UNIDADES", "Unidades", 96},
             {"#NOTA", "Nota", 240}});

    // AplicacionArticulos makes this grid without a form, because MOVIMIENTO does not exist until
    // now.
    ConFormulario(caja->GetObjeto(moRejilla, Id("MOVIMIENTOS_DEL_ARTICULO")), "MOVIMIENTO");

    Formulario aviso(caja, "AVISO", "Aviso de reposición", "AVISOS", "AVISO", 460, Formulario::Alto(4));
    aviso.Pequeno();
    aviso.Columna(16, 16, 120, 308);
    // Only ATENDIDO can be changed in a notice, so there is nothing for Comprueba to check.
    aviso.SoloLectura("#FECHA", 140);
    aviso.SoloLectura("#ARTICULO.NAME");
    aviso.SoloLectura("#EXISTENCIAS", 120);
    aviso.Campo("#ATENDIDO");
    aviso.Botones();
    // #EXISTENCIAS is a field of the notice itself, while #ARTICULO.EXISTENCIAS follows the link
    // to the article, so the two columns can differ.
    Rejilla(caja, "AVISOS", "Avisos de reposición", "AVISOS", "AVISO",
            {{"#FECHA", "Fecha", 110},
             {"#ARTICULO.NAME", "Artículo", 260},
             {"#EXISTENCIAS", "Quedaban", 95},
             {"#ARTICULO.EXISTENCIAS", "Quedan", 80},
             {"#ATENDIDO", "Atendido", 80}});

    const ZCMapObjeto* movimientos = Todos(caja, "TODOS_LOS_MOVIMIENTOS", "Todos los movimientos", "MOVIMIENTOS", "ID");
    const ZCMapObjeto* avisos = Todos(caja, "AVISOS_POR_ATENDER", "Avisos por atender", "AVISOS", "POR_ATENDER");
    Accion(caja, "MOVIMIENTOS", "Movimientos", "ALMACEN", {Total(movimientos), Total(caja, moRejilla, "MOVIMIENTOS")});
    AccionAlta(caja, "NUEVO_MOVIMIENTO", "Nuevo movimiento", "ALMACEN", "MOVIMIENTO",
               "Anota lo que ha entrado en el almacén, o lo que falta");
    Accion(caja, "AVISOS", "Avisos", "AVISO", {Total(avisos), Total(caja, moRejilla, "AVISOS")},
           "Artículos que hay que volver a pedir");
    Tareas(caja, avisos);
}
