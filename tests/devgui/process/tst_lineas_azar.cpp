/*
 * Applies random edits to six instruction lists of an example solution and checks after each one
 * that the open windows agree with windows built from scratch. The setup opens one editor window
 * per list and stores the list's serialized bytes. Each round picks a list, lets Haz perform one
 * action on it, runs the pending events and has Compara look for differences in the tree, the line
 * panel and the shared parts view. An action may add at most one step to that window's undo stack.
 * At the end each stack is undone to its start, and the bytes must equal those stored at setup.
 */
#include "basegui/app/ZCMainWindow.h"
#include "core/kinds/Comun.h"
#include "core/kinds/Instruccion.h"
#include "core/kinds/ProtocoloTCP.h"
#include "core/kinds/ZCInstruInfo.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/Flujo.h"
#include "core/values/ZCEnumList.h"
#include "devgui/editors/ZCMapDelegate.h"
#include "devgui/process/ListadoProceso.h"
#include "devgui/process/ZCInstruccionesTreeView.h"
#include "devgui/process/ZCMapInstruccionEditor.h"
#include "devgui/process/ZCMapInstruccionesEditView.h"
#include "devgui/process/ZCMapInstruccionesModel.h"
#include "devgui/process/ZCOrdenFisicoTabView.h"
#include "devgui/process/ZCOrdenFisicoView.h"
#include "examples/ribera/Piezas.h"
#include "examples/ribera/Solucion.h"
#include "tests/core/values/Semillas.h"

#include <QAbstractSpinBox>
#include <QAction>
#include <QClipboard>
#include <QComboBox>
#include <QDialog>
#include <QLabel>
#include <QLineEdit>
#include <QTabWidget>
#include <QTimer>
#include <QUndoStack>
#include <QtTest>

#include <random>

/// Somebody edits a list of instructions of each kind at random, in their windows and in the list of parts beside them.
/// After each command everything shows what a window opened anew would show.
class tst_lineas_azar : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    void oneCommandOneStep();

private:
    // One list under test. The pointer owns nothing, so the object must outlive the window that
    // edits it; m_listas is declared after m_solucion, hence the windows are destroyed first.
    struct Lista
    {
        ZCMapObjeto* objeto;
        std::unique_ptr<ZCMapInstruccionesEditView> ventana;
        // Bytes from FlujoSinPuntos taken before the first command, the state that undoing
        // everything must bring back.
        QByteArray antes;
    };

    // Gives a number from 0 to hasta - 1. A hasta of 0 or less counts as 1, which avoids a modulo
    // by zero and gives 0.
    int Uno(int hasta) { return int(m_azar() % unsigned(qMax(1, hasta))); }
    ZCMapObjeto* UnaLinea(ZCMapObjeto* dueno);
    QString UnValor(ZCMapObjeto* linea, int parametro);
    /// Does something, and says what.
    QString Haz(Lista&);
    // Returns an empty text when everything agrees, otherwise a description of the first
    // difference found.
    QString Compara(const Lista&) const;

    // The fixed seed gives the same sequence of draws in each run, so a failure reported at
    // command i can be reached again. Adding, removing or reordering a call to Uno changes all
    // that follows it.
    std::mt19937 m_azar{5};
    Solucion m_solucion{};
    std::unique_ptr<ZCMainWindow> m_principal;
    // One parts view serves all the lists, so it may still show an object of one list while
    // another is being edited.
    std::unique_ptr<ZCOrdenFisicoTabView> m_partes;
    std::vector<Lista> m_listas;
    QTimer m_cancela; ///< whatever a paste asks
};

/// Without the breakpoints, which belong to no step.
static QByteArray FlujoSinPuntos(const ZCMapObjeto* objeto)
{
    // Works on a copy, so the object being edited keeps its breakpoints.
    const std::unique_ptr<ZCMapObjeto> copia(objeto->Copia());
    // A std::function rather than auto, because the lambda calls itself to reach the nested lines.
    // It clears the flag in the lines below dueno, not in dueno itself.
    const std::function<void(ZCMapObjeto*)> quita = [&](ZCMapObjeto* dueno) {
        for (int i = 0; i < dueno->GetNumeroObjetos(moInstruccion); ++i) {
            ZCMapObjeto* linea = dueno->GetObjetoEn(moInstruccion, i);
            linea->SetEstilos(linea->GetEstilos() & ~quint32(eoPuntoInterrupcion));
            quita(linea);
        }
    };
    quita(copia.get());
    QByteArray bytes;
    QDataStream s(&bytes, QIODevice::WriteOnly);
    // Both byte arrays that get compared must be written with the same stream version.
    s.setVersion(VersionFlujo);
    copia->SaveBinary(s);
    return bytes;
}

void tst_lineas_azar::initTestCase()
{
    // A modal dialog runs its own event loop inside the command that opened it, and the test would
    // wait there for an answer. The timer still fires in that loop and rejects the dialog; as it
    // repeats, a second dialog is dismissed as well.
    connect(&m_cancela, &QTimer::timeout, this, [] {
        if (auto* dialogo = qobject_cast<QDialog*>(QApplication::activeModalWidget()))
            dialogo->reject();
    });
    m_cancela.start(50);
    m_solucion = CreaSolucion();
    GetEstibador()->SetModoEdicion(true);
    m_principal = std::make_unique<ZCMainWindow>(QStringLiteral("tst_lineas_azar"));
    m_partes = std::make_unique<ZCOrdenFisicoTabView>();
    ZCMapCaja* app = m_solucion.aplicacion;
    ZCMapObjeto* servicio = app->NewObjeto(moDemonio);
    PonPasos(servicio,
             {{ciCargarLista, {"CLIENTES", "ID"}, {{ciRecorrerListaSoloLectura, {}, {{ciRem, {"uno"}, {}}}}}}});
    ZCMapObjeto* protocolo = app->NewObjeto(moProtocoloTCP);
    // Uses the client conversation the protocol already has, and creates one only if there is
    // none.
    ZCMapObjeto* conversacion = GetIntercomunicadorProtocoloTCP(protocolo, comCliente);
    if (!conversacion)
        conversacion = protocolo->NewObjeto(moIntercomunicador);
    PonPasos(conversacion, {{ciIf, {"1"}, {{ciRem, {"hola"}, {}}}}, {ciRem, {"fin"}, {}}});
    ZCMapObjeto* formulario = app->GetObjeto(moFormulario, QLatin1String("CLIENTE"));
    ZCMapObjeto* manejador = formulario->NewObjeto(moEventoSlot);
    PonPasos(manejador, {{ciIf, {"#ID=\"\""}, {{ciRem, {"nuevo"}, {}}}}});
    for (ZCMapObjeto* objeto :
         {m_solucion.datos->GetObjeto(moTabla, QLatin1String("COBROS"))->GetObjetoEn(moTrigger, 0),
          app->GetObjeto(moFuncion, QLatin1String("VENDER")),
          app->GetObjeto(moProceso, QLatin1String("EMITIR_FACTURAS")), servicio, manejador, conversacion}) {
        QVERIFY(objeto);
        auto ventana = std::make_unique<ZCMapInstruccionesEditView>(objeto);
        ventana->resize(600, 600);
        ventana->show();
        // The starting bytes are taken here, after the steps were put in and before any command
        // runs.
        m_listas.push_back({objeto, std::move(ventana), FlujoSinPuntos(objeto)});
    }
}

ZCMapObjeto* tst_lineas_azar::UnaLinea(ZCMapObjeto* dueno)
{
    ZCMapObjeto* linea = nullptr;
    // Goes down one to four levels, choosing a random child at each, and stops early at a line
    // without children. With Uno(4) = 2 it takes up to three steps: a top line, a child and a
    // grandchild. The result is null only when the list is empty.
    for (int nivel = Uno(4); nivel >= 0 && dueno->GetNumeroObjetos(moInstruccion) > 0; --nivel)
        dueno = linea = dueno->GetObjetoEn(moInstruccion, Uno(dueno->GetNumeroObjetos(moInstruccion)));
    return linea;
}

QString tst_lineas_azar::UnValor(ZCMapObjeto* linea, int parametro)
{
    ZCEnumList lista;
    linea->GetItemsPropiedad(parametro, lista);
    // When the parameter offers a list of values, four times in five one of them is taken, written
    // as the delegate would show it. Otherwise the value is free text, V0 to V19 two times in
    // three, or a number from 0 to 4, which need not suit the parameter.
    if (!lista.valores.isEmpty() && Uno(5))
        return ZCMapDelegate::VariantToStringVariable(lista.valores.at(Uno(lista.valores.size())),
                                                      linea->ResuelveTipoDeDatoPropiedad(parametro));
    return Uno(3) ? QStringLiteral("V%1").arg(Uno(20)) : QString::number(Uno(5));
}

static int CuentaLineas(const ZCMapObjeto* dueno)
{
    int lineas = dueno->GetNumeroObjetos(moInstruccion);
    // The start index is fixed before lineas grows, so the loop visits only the direct children.
    // With two children, the second having three of its own, lineas goes 2, 5, 5.
    for (int i = lineas - 1; i >= 0; --i)
        lineas += CuentaLineas(dueno->GetObjetoEn(moInstruccion, i));
    return lineas;
}

QString tst_lineas_azar::Haz(Lista& lista)
{
    ZCMapInstruccionesEditView& ventana = *lista.ventana;
    auto* panel = ventana.findChild<ZCMapInstruccionEditor*>();
    auto* modelo = ventana.findChild<ZCMapInstruccionesModel*>();
    ZCMapObjeto* linea = UnaLinea(lista.objeto);
    // Above 60 lines, nested ones included, the command is always to delete the first top line,
    // whatever hangs from it counting towards the total.
    if (CuentaLineas(lista.objeto) > 60) { // what is copied and pasted grows without end
        ventana.Select(lista.objeto->GetObjetoEn(moInstruccion, 0));
        ventana.OnDeleteObjetoSelect();
        return QStringLiteral("delete");
    }
    const int que = Uno(16);
    // Undo and redo (0 to 2) leave the selection as it was. The other commands start from the
    // chosen line, which is null when the list is empty.
    if (que > 2)
        ventana.Select(linea);
    switch (que) {
    case 0:
    case 1: ventana.GetUndoStack()->undo(); return QStringLiteral("undo");
    case 2: ventana.GetUndoStack()->redo(); return QStringLiteral("redo");
    case 3:
    case 4: {
        const auto* comandos = panel->findChild<QComboBox*>();
        const int comando = comandos->itemData(Uno(comandos->count())).toInt();
        panel->SeleccionaComando(comando);
        return QStringLiteral("command %1").arg(comando);
    }
    case 5:
    case 6:
    case 7: {
        const int parametros = linea ? GetNumeroParametrosComandoInstruccion(linea) : 0;
        if (parametros == 0)
            return {};
        // Parameters count from 1, and parameter n sits n columns after colComando. With three
        // parameters n is 1, 2 or 3.
        const int n = 1 + Uno(parametros);
        const QString valor = UnValor(linea, n);
        modelo->setData(modelo->GetIndexInstruccion(linea, ZCMapInstruccionesModel::colComando + n), valor);
        return QStringLiteral("parameter %1: %2").arg(QString::number(n), valor);
    }
    case 8:
        if (ventana.IsCopiarEnabled())
            ventana.Copiar();
        return QStringLiteral("copy");
    case 9:
        if (ventana.IsPegarEnabled())
            ventana.Pegar(false);
        return QStringLiteral("paste");
    case 10:
    case 11: {
        // With an empty list the parts view shows the owner itself, so that a first line can still
        // be added from there.
        m_partes->SetMapObjeto(linea ? linea : lista.objeto);
        const int orden = Uno(4);
        if (orden == 0)
            m_partes->OnSubirSubobjetosSelect();
        else if (orden == 1)
            m_partes->OnBajarSubobjetosSelect();
        else if (orden == 2 && linea && m_partes->EsSubObjetoSeleccionadoBorrable()) // the list itself stays
            m_partes->OnBorrarSubobjeto(false);
        else
            m_partes->GetActionNuevoSubObjeto(moInstruccion)->trigger();
        return QStringLiteral("part %1").arg(orden);
    }
    // Values 12 to 15 arrive here, a quarter of the draws. The action is found by its visible
    // text, so renaming one in the window means changing it here too; a text that matches nothing
    // enabled does nothing.
    default: {
        static const char* const ordenes[] = {"Añadir línea",
                                              "Insertar línea",
                                              "Borrar línea",
                                              "Activar/Desactivar línea",
                                              "Conmutar punto de interrupción",
                                              "Eliminar todos los puntos de interrupción",
                                              "Contraer rama",
                                              "Expandir todo el árbol"};
        const QString orden = QString::fromUtf8(ordenes[Uno(std::size(ordenes))]);
        // One time in three a second line is drawn and both are selected. It may be the same line,
        // or one that contains the other.
        if (ZCMapObjeto* otra = Uno(3) ? nullptr : UnaLinea(lista.objeto); otra && linea)
            ventana.Select(QList<ZCMapObjeto*>{otra, linea});
        for (QAction* accion : ventana.findChildren<QAction*>())
            if (accion->text() == orden && accion->isEnabled())
                accion->trigger();
        return orden;
    }
    }
}

/// What people read in a panel, from top to bottom.
static QString LoQueSeLee(const QWidget& panel)
{
    QStringList textos;
    for (const auto* widget : panel.findChildren<QWidget*>()) {
        // isVisibleTo asks whether the widget would be seen if the panel were shown. The panel
        // Compara builds is never shown, so isVisible would be false for all its widgets and the
        // texts could not match.
        if (!widget->isVisibleTo(&panel))
            continue;
        if (const auto* rotulo = qobject_cast<const QLabel*>(widget))
            textos += rotulo->text();
        else if (const auto* lista = qobject_cast<const QComboBox*>(widget))
            textos += QLatin1Char('[') + lista->currentText() + QLatin1Char(']');
        else if (const auto* linea = qobject_cast<const QLineEdit*>(widget))
            textos += linea->text();
    }
    return textos.join(QLatin1Char('|'));
}

static QString LoQueSeLee(const ZCOrdenFisicoTabView& partes)
{
    QString texto;
    const auto* pestanas = partes.findChild<QTabWidget*>();
    for (int i = 0; i < pestanas->count(); ++i) {
        // The cast is unchecked: each tab page must be a QTreeView.
        const QAbstractItemModel* modelo = static_cast<const QTreeView*>(pestanas->widget(i))->model();
        texto += pestanas->tabToolTip(i) + QLatin1Char('\n');
        // Reads top-level rows only, each written as its cells followed by a bar, such as a|b| for
        // two columns.
        for (int row = 0; row < modelo->rowCount(); ++row) {
            for (int columna = 0; columna < modelo->columnCount(); ++columna)
                texto += modelo->index(row, columna).data().toString() + QLatin1Char('|');
            texto += QLatin1Char('\n');
        }
    }
    return texto;
}

QString tst_lineas_azar::Compara(const Lista& lista) const
{
    const auto* arbol = lista.ventana->findChild<ZCInstruccionesTreeView*>();
    const auto* modelo = lista.ventana->findChild<ZCMapInstruccionesModel*>();
    const auto* panel = lista.ventana->findChild<ZCMapInstruccionEditor*>();
    // Gives an empty text when both are equal, which lets the later checks run only while no error
    // has been found.
    const auto distintos = [](const char* que, const QString& hay, const QString& deberia) {
        return hay == deberia
                   ? QString()
                   : QLatin1String(que) + QLatin1String(":\n") + hay + QLatin1String("\ninstead of\n") + deberia;
    };
    // Built from the object alone, with no memory of the commands, so it stands for what a newly
    // opened window shows. It is declared before the panel that uses it and so outlives it.
    ZCMapInstruccionesModel nuevo;
    nuevo.SetMapObjeto(lista.objeto);
    QString error = distintos("tree", printModelProceso(arbol->model(), {}), printModelProceso(&nuevo, {}));
    ZCMapObjeto* actual = modelo->GetInstruccion(arbol->currentIndex());
    if (error.isEmpty() && panel->GetInstruccionActual() != actual)
        error = QStringLiteral("the panel shows another line");
    if (error.isEmpty() && actual) {
        ZCMapInstruccionEditor otro(Qt::Vertical);
        otro.SetModel(&nuevo);
        otro.SetCurrentModelIndex(nuevo.GetIndexInstruccion(actual));
        error = distintos("panel", LoQueSeLee(*panel), LoQueSeLee(otro));
    }
    // Until the first parts command the view has no object and there is nothing to compare.
    if (error.isEmpty() && m_partes->GetMapObjeto()) {
        ZCOrdenFisicoTabView otras;
        otras.SetMapObjeto(m_partes->GetMapObjeto());
        error = distintos("parts", LoQueSeLee(*m_partes), LoQueSeLee(otras));
    }
    return error;
}

void tst_lineas_azar::oneCommandOneStep()
{
    const int ordenes = EsPruebaLarga() ? 10000 : 300;
    for (int i = 0; i < ordenes; ++i) {
        Lista& lista = m_listas[std::size_t(Uno(int(m_listas.size())))];
        // With the index at 7 before the command, 8 passes and 9 fails. Undo lowers it, and a
        // command that changes nothing leaves it alone.
        const int pasos = lista.ventana->GetUndoStack()->index();
        const QString orden = Haz(lista);
        // Lets updates that were queued by the command arrive before the windows are compared.
        QCoreApplication::processEvents();
        QString error = Compara(lista);
        if (error.isEmpty() && lista.ventana->GetUndoStack()->index() > pasos + 1)
            error = QStringLiteral("several steps");
        if (!error.isEmpty())
            QFAIL(qPrintable(QStringLiteral("%1, %2 in %3: %4")
                                 .arg(QString::number(i), orden, lista.objeto->GetFullID().GetTexto(), error)));
    }
    for (const Lista& lista : m_listas) {
        // A list that never got an undoable command would pass the checks below without proving
        // anything.
        QVERIFY(lista.ventana->GetUndoStack()->count() > 0);
        // Edits made through the parts view must be undone by this same stack, or the bytes
        // compared below would differ.
        while (lista.ventana->GetUndoStack()->canUndo())
            lista.ventana->GetUndoStack()->undo();
        QCoreApplication::processEvents();
        const QString error = Compara(lista);
        QVERIFY2(error.isEmpty(), qPrintable(error));
        QVERIFY(FlujoSinPuntos(lista.objeto) == lista.antes);
    }
    QGuiApplication::clipboard()->clear();
}

QTEST_MAIN(tst_lineas_azar)
#include "tst_lineas_azar.moc"
