// What a diagram of 300 tables with 600 links costs: opening it, and each step of the mouse that drags them all, with
// the painting. Beside each the same boxes, texts and lines in a bare QGraphicsScene.

#include "bench/Banco.h"
#include "core/kinds/Campo.h"
#include "core/kinds/Esquema.h"
#include "core/kinds/EsquemaItem.h"
#include "core/kinds/Tabla.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/datamodel/schema/ZCEsquemaEnlace.h"
#include "devgui/datamodel/schema/ZCEsquemaScene.h"
#include "devgui/datamodel/schema/ZCEsquemaTablaNode.h"

#include <QApplication>
#include <QGraphicsView>
#include <QMouseEvent>

namespace {

constexpr int tablas = 300;

/// Each table points to two others.
ZCMapObjeto* Esquema()
{
    // Built on the first call and kept until the program ends, so that all scenes show the same
    // diagram and building the model can be kept out of the measures.
    static ZCMapObjeto* esquema = [] {
        ZCMapCaja* caja = GetEstibador()->NewCajaDatos();
        QList<ZCMapObjeto*> todas;
        for (int i = 0; i < tablas; ++i) {
            ZCMapObjeto* tabla = caja->NewObjeto(moTabla);
            tabla->SetNombres(ZCStringsMapIdiomas(QStringLiteral("Tabla número %1").arg(i)));
            todas.append(tabla);
        }
        ZCMapObjeto* nuevo = caja->NewObjeto(moEsquema);
        SetSizeEsquema(nuevo, {4000, 2400});
        // A second loop, because a link may point to a table with a higher number, which must
        // exist by then.
        for (int i = 0; i < tablas; ++i) {
            // The remainder brings the targets back into range: table 0 points to 1 and 5, table
            // 299 to 294 (2094 % 300) and 292 (3892 % 300). With 300 tables these factors give no
            // table a link to itself, nor two links to the same one. Another number of tables may
            // break that.
            for (int a : {i * 7 + 1, i * 13 + 5}) {
                ZCMapObjeto* campo = todas.at(i)->NewObjeto(moCampo);
                SetTipoCampoPuntero(campo, cpMaestro);
                SetIDTablaEnlazada(campo, todas.at(a % tablas)->GetFullID());
            }
            ZCMapObjeto* item = nuevo->NewObjeto(moEsquemaItem);
            SetTipoEsquemaItem(item, esqTabla);
            SetTablaEsquemaItem(item, todas.at(i)->GetFullID());
            // Twenty to a row, with integer division for the row: table 150 is in column 10 of row
            // 7, at (1920, 900). The last one is at (3540, 1740), inside the 4000 by 2400 of the
            // diagram.
            SetPointEsquemaItem(item, QPointF(120 + i % 20 * 180, 60 + i / 20 * 120));
            SetZEsquemaItem(item, 100000001 + i);
        }
        return nuevo;
    }();
    return esquema;
}

std::unique_ptr<QGraphicsScene> Nuestra()
{
    auto escena = std::make_unique<ZCEsquemaScene>(nullptr);
    escena->Init(Esquema());
    return escena;
}

/// What ours shows, with Qt's own items.
std::unique_ptr<QGraphicsScene> Desnuda()
{
    // The pattern is built once, on the first call, and only read afterwards. Later calls pay just
    // for Qt's own items.
    static const std::unique_ptr<QGraphicsScene> nuestra = Nuestra();
    auto escena = std::make_unique<QGraphicsScene>();
    escena->setSceneRect(nuestra->sceneRect());
    escena->setBackgroundBrush(nuestra->backgroundBrush());
    constexpr auto mueve = QGraphicsItem::ItemIsMovable | QGraphicsItem::ItemIsSelectable;
    // Items that are neither a table nor a link are passed over. Shape, place, depth, colours and
    // font are taken from ours, so that the painting can be compared.
    for (const QGraphicsItem* item : nuestra->items()) {
        if (const auto* nodo = qgraphicsitem_cast<const ZCEsquemaTablaNode*>(item)) {
            auto* caja = escena->addPath(nodo->shape(), QPen(nodo->m_colorLinea), nodo->m_colorFondo);
            caja->setPos(nodo->pos());
            caja->setZValue(nodo->zValue());
            caja->setFlags(mueve);
            // A child of its box, so it moves with it and needs neither flags nor a place in the
            // scene of its own.
            auto* texto = new QGraphicsSimpleTextItem(nodo->GetTexto(), caja);
            texto->setFont(nodo->m_font);
            texto->setPos(nodo->outlineRect().topLeft() + QPointF(32, 8));
        } else if (const auto* enlace = qgraphicsitem_cast<const ZCEsquemaEnlace*>(item)) {
            escena->addLine(enlace->line(), enlace->pen())->setFlags(mueve);
        }
    }
    return escena;
}

using Escena = std::unique_ptr<QGraphicsScene> (*)();

void Abre(benchmark::State& estado, Escena crea)
{
    // This scene is thrown away. It makes the statics in Esquema() and Desnuda() come into being
    // before the clock starts.
    crea();
    for (auto _ : estado) {
        // View and scene live for one iteration, so taking them down is measured as well. grab()
        // paints the view without its being shown.
        QGraphicsView vista;
        const auto escena = crea();
        vista.setScene(escena.get());
        vista.setRenderHint(QPainter::Antialiasing);
        vista.resize(1200, 900);
        vista.grab();
    }
}

void Arrastra(benchmark::State& estado, Escena crea)
{
    QGraphicsView vista;
    const auto escena = crea();
    vista.setScene(escena.get());
    vista.setRenderHint(QPainter::Antialiasing);
    vista.resize(1200, 900);
    // The view must have its final geometry before mapFromScene() is asked where the table is.
    vista.show();
    QCoreApplication::processEvents();
    // Qt moves the selected movable items together, so dragging one table drags everything.
    for (QGraphicsItem* item : escena->items())
        item->setSelected(true);
    QWidget* lienzo = vista.viewport();
    // A move carries no button of its own but has the left one held down; a release names the left
    // button with none held any more. Without the held button the moves would not drag.
    const auto envia = [&](QEvent::Type tipo, const QPoint& donde) {
        const bool mueve = tipo == QEvent::MouseMove;
        QMouseEvent suceso(tipo, donde, lienzo->mapToGlobal(donde), mueve ? Qt::NoButton : Qt::LeftButton,
                           tipo == QEvent::MouseButtonRelease ? Qt::NoButton : Qt::LeftButton, {});
        QApplication::sendEvent(lienzo, &suceso);
    };
    // The place that Esquema() gives table 150; if the grid there changes, this must follow.
    const QPoint nodo = vista.mapFromScene(QPointF(120 + 10 * 180, 60 + 7 * 120));
    envia(QEvent::MouseButtonPress, nodo);
    // The first move is outside the loop, so what starting the drag costs is not counted.
    envia(QEvent::MouseMove, nodo + QPoint(30, 30));
    int paso = 0;
    for (auto _ : estado) {
        ++paso;
        // The offsets run from 10 to 29 across and from 10 to 24 down: step 1 goes to (11, 11),
        // step 20 to (10, 15). Two steps in a row never give the same point, so there is something
        // to move in each.
        envia(QEvent::MouseMove, nodo + QPoint(10 + paso % 20, 10 + paso % 15));
        // Paints at once; an update left in the queue would fall outside the step.
        lienzo->repaint();
    }
    envia(QEvent::MouseButtonRelease, nodo);
}

} // namespace

BENCHMARK_CAPTURE(Abre, esquema, Nuestra)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(Abre, desnuda, Desnuda)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(Arrastra, esquema, Nuestra)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(Arrastra, desnuda, Desnuda)->Unit(benchmark::kMillisecond);

int main(int argc, char** argv) { return EjecutaBancos(argc, argv); }
