/*
 * Makes random changes to one box and to the boxes around it, through the panel, the models, the
 * store and the undo stack. The panel's two trees and the diagram live through the whole run and
 * have to follow each change by themselves. After every step the same trees and diagram are built
 * anew from the box and compared with them as text, so any update that was missed shows at the
 * step that caused it. One seeded generator takes every decision, which makes a failing run
 * repeatable.
 */
#include "basegui/app/ZCApplication.h"
#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapObjeto.h"
#include "core/protocol/ZCSitio.h"
#include "core/store/GuardaAparte.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/editors/Edicion.h"
#include "devgui/editors/undo/ZCUndoCommandProyecto.h"
#include "devgui/editors/undo/ZCUndoStacker.h"
#include "devgui/explorer/diagram/ZCSolucionScene.h"
#include "devgui/explorer/diagram/ZCSolucionView.h"
#include "devgui/explorer/inspectors/ZCInspectorErroresModel.h"
#include "devgui/explorer/inspectors/ZCInspectorUsosDeModel.h"
#include "devgui/explorer/objects/ZCMapCajaModel.h"
#include "devgui/explorer/objects/ZCPanelProyecto.h"
#include "devgui/explorer/objects/ZCProyectoModel.h"
#include "devgui/shell/ZCMainWindowMap.h"
#include "examples/ribera/Solucion.h"
#include "tests/core/values/Semillas.h"

#include <QGraphicsLineItem>
#include <QMessageBox>
#include <QPushButton>
#include <QRandomGenerator>
#include <QRegularExpression>
#include <QTemporaryDir>
#include <QTest>
#include <QTimer>
#include <QUndoStack>

// A main window with empty answers for what the base class asks of it; the test needs it for its
// undo stack.
class VentanaDePrueba : public ZCMainWindowMap
{
public:
    VentanaDePrueba() : ZCMainWindowMap(QStringLiteral("prueba")) {}
    QString GetUrlServidor() override { return {}; }
    QString GetNombreUsuario() override { return {}; }
    QString GetIdEnganche() override { return {}; }
};

/// A day of random changes. After each one, trees and diagram hold what ones made anew would hold.
class tst_explorador_azar : public QObject
{
    Q_OBJECT
private slots:
    // PonSemillas has to supply the column semilla that the test fetches.
    void aDayOfRandomChanges_data() { PonSemillas(2); }
    void aDayOfRandomChanges();
    void cleanup() { GetEstibador()->CerrarAllCajas(); }

private:
    // Joins columns 0 and 1 with a bar, so that a change in either is noticed. Where there is no
    // column 1 the text simply ends in the bar.
    static QStringList Filas(const QAbstractItemModel& modelo, const QModelIndex& padre = {}, int nivel = 0)
    {
        QStringList filas;
        for (int row = 0; row < modelo.rowCount(padre); ++row) {
            const QModelIndex index = modelo.index(row, 0, padre);
            filas += QString(nivel, QLatin1Char(' ')) + index.data().toString() + QLatin1Char('|') +
                     index.sibling(row, 1).data().toString();
            filas += Filas(modelo, index, nivel + 1);
        }
        return filas;
    }
    /// Of the tree by kinds: without its order, and without groups that have lost their last object.
    static QStringList Objetos(const QAbstractItemModel& modelo)
    {
        // The pattern wants two or more leading spaces, so rows of levels 0 and 1, where the
        // groups are, drop out and only those from level 2 down are compared.
        QStringList filas = Filas(modelo).filter(QRegularExpression(QStringLiteral("^   *[^ ]")));
        filas.sort();
        return filas;
    }
    // A card becomes its place and an arrow a dash, so arrows are compared by number alone.
    // Sorted, because the stacking order of the items does not matter here.
    static QStringList Tarjetas(const ZCSolucionScene& escena)
    {
        QStringList tarjetas;
        for (const QGraphicsItem* item : escena.items())
            if (item->type() != QGraphicsLineItem::Type)
                tarjetas += QStringLiteral("%1,%2").arg(item->x()).arg(item->y());
            else
                tarjetas += QStringLiteral("-");
        tarjetas.sort();
        return tarjetas;
    }
};

void tst_explorador_azar::aDayOfRandomChanges()
{
    QFETCH(uint, semilla);
    const int pasos = EsPruebaLarga() ? 2000 : 120;
    const QTemporaryDir casa;
    // Set before the application is made, so that whatever goes by HOME lands in the temporary
    // folder. That folder is declared first and so outlives the application.
    qputenv("HOME", casa.path().toLocal8Bit());
    const ZCApplication aplicacion(QStringLiteral("prueba"));
    VentanaDePrueba ventana;
    GetGestorMensajes()->Init(ZCGestorMensajes::SalidaEstandar, QString());
    GetGestorMensajes()->SetMascarasSinReceptor(2, 2, 2);
    ZCSitio sitio;
    sitio.nombre = "azar";
    const Solucion solucion = CreaSolucion();
    ZCMapCaja* const caja = solucion.aplicacion;
    // The diagram is filled by site, so both boxes have to belong to this one to appear in it.
    for (ZCMapCaja* una : {static_cast<ZCMapCaja*>(solucion.datos), caja})
        una->SetSitio(&sitio);

    ZCPanelProyecto panel;
    panel.SetCaja(caja);
    // The panel's own models, not copies: carpetas holds the tree by folders, clases the one by
    // kinds.
    auto* carpetas = panel.findChild<ZCProyectoModel*>();
    auto* clases = panel.findChild<ZCMapCajaModel*>();
    ZCSolucionView diagrama(nullptr, nullptr, nullptr, nullptr);
    diagrama.InitFromSitioEnMemoria(&sitio, 0);
    // From here on the diagram hears of opened and closed boxes from the store alone.
    connect(GetEstibador(), &ZCMapEstibador::signalCajaDeleted, &diagrama, &ZCSolucionView::ReinitOnCajaDeleted);
    connect(GetEstibador(), &ZCMapEstibador::signalCajaAdded, &diagrama, &ZCSolucionView::onAddCaja);
    ZCInspectorUsosDeModel usos;
    ZCInspectorErroresModel errores;
    errores.SetCaja(caja);

    // Any draw added or left out shifts all that follow, so a seed then stands for another run.
    QRandomGenerator azar(semilla);
    QList<QPointer<ZCMapCaja>> otras;
    // Picks among all objects of the box, whatever their kind, and returns null without drawing
    // when there are none.
    const auto getObjeto = [&]() -> ZCMapObjeto* {
        QList<ZCMapObjeto*> todos;
        for (EMITipoMapObjeto kind : caja->GetTiposSubcajas())
            if (const ZCSubcaja* subcaja = caja->GetSubcaja(kind))
                todos += subcaja->values();
        return todos.isEmpty() ? nullptr : todos.at(azar.bounded(todos.size()));
    };
    QUndoStack* pila = ventana.GetUndoStack();
    for (int paso = 0; paso < pasos; ++paso) {
        // 0 to 10 have a case of their own and 11 falls to default. Creating and undoing have two
        // numbers each and so come up twice as often.
        const int que = azar.bounded(12);
        ZCMapObjeto* objeto = getObjeto();
        switch (que) {
        case 0:
        case 1: {
            const EMITipoMapObjeto kinds[] = {moProceso, moFormulario, moConstante, moMenu, moBusqueda};
            panel.NuevoObjeto(kinds[azar.bounded(5)]);
            break;
        }
        case 2:
            if (objeto) {
                panel.Muestra(objeto);
                QTimer::singleShot(0, [] {
                    // Unlike a fixed test, a random one cannot be sure of the question; with no
                    // message box open the timer does nothing.
                    if (auto* pregunta = qobject_cast<QMessageBox*>(QApplication::activeModalWidget()))
                        pregunta->button(QMessageBox::Yes)->click();
                });
                panel.Borra();
            }
            break;
        case 3: {
            // Types a new id or a new name, depending on the column. The step makes the text
            // unique, such as N17 at step 17. The result is not checked: a refusal is as good as a
            // change, so long as the trees agree.
            if (ZCTreeItem* item = clases->GetItemObjeto(objeto))
                clases->setData(clases->GetIndex(item, azar.bounded(2)), QStringLiteral("N%1").arg(paso));
            break;
        }
        case 4:
            if (objeto) {
                // The model's move is wrapped here so that it can be undone. The stacker is made
                // before the change and lives to the end of the block, so it spans the whole move.
                const ZCUndoStacker apila(pila, new ZCUndoCommandProyecto(caja, ZCUndoCommandProyecto::cambioMover));
                ZCProyectoCarpeta* destino = carpetas->GetCarpeta(carpetas->LocalizarObjeto(getObjeto()));
                carpetas->MoveItemTo(objeto->GetTipo(), objeto->GetIdentificador(), destino, -1);
            }
            break;
        case 5:
            panel.Muestra(objeto);
            panel.Ordena();
            break;
        case 6:
        // On an empty or fully undone stack QUndoStack does nothing, so no check is needed; the
        // same holds for redo.
        case 7: pila->undo(); break;
        case 8: pila->redo(); break;
        case 9: { // another version takes its place
            QString ruta;
            // The box is written to a file and its content replaced from there, while the pointer
            // caja stays in use.
            QVERIFY(GuardaAparte(*caja, ruta));
            QVERIFY(GetEstibador()->Repon(caja, ruta));
            // The commands were recorded against the content just replaced, so none of them may be
            // undone after this. The files set aside are then removed, or they would pile up over
            // the run.
            pila->clear();
            for (const QString& fichero : GetEstibador()->GetApartadas(caja))
                QFile::remove(fichero);
            break;
        }
        case 10: {
            ZCMapCajaAplicacion* nueva = GetEstibador()->NewCajaAplicacion(&sitio);
            // Inherits the main box or one opened earlier, so chains and branches grow in the
            // diagram. The link is made after the box was added, hence the rebuilding of the
            // scene.
            nueva->AddCajaHeredada(otras.isEmpty() ? caja : otras.at(azar.bounded(otras.size())).data());
            diagrama.GetScene()->Reconstruye();
            otras.append(nueva);
            break;
        }
        default:
            if (!otras.isEmpty()) {
                // Boxes inherit only from those before them in the list, so the last one has no
                // heir that would lose it. It was never saved, so its mark of changes is taken off
                // before closing.
                ZCMapCaja* vieja = otras.takeLast();
                vieja->SetUnModified();
                QVERIFY(GetEstibador()->CerrarCaja(vieja));
            }
        }
        // Drawn afresh, because objeto may have been deleted or replaced by this step.
        usos.setMapObjeto(getObjeto());

        ZCProyectoModel porCarpetas;
        porCarpetas.SetCaja(caja);
        ZCMapCajaModel porClases;
        porClases.SetCaja(caja);
        ZCSolucionScene escena(nullptr);
        escena.InitFromSitioEnMemoria(&sitio, 0);
        // Names the step and the action in a failure: "37 kind 4" is a move at step 37.
        const QByteArray donde = QByteArray::number(paso) + " kind " + QByteArray::number(que);
        QVERIFY2(Filas(*carpetas) == Filas(porCarpetas), donde.constData());
        QVERIFY2(Objetos(*clases) == Objetos(porClases), donde.constData());
        QVERIFY2(Tarjetas(*diagrama.GetScene()) == Tarjetas(escena), donde.constData());
        // The texts are thrown away; what counts is that these two models can still be read
        // through after the change.
        Filas(errores); // reads each object that it shows
        Filas(usos);
    }
}

QTEST_MAIN(tst_explorador_azar)
#include "tst_explorador_azar.moc"
