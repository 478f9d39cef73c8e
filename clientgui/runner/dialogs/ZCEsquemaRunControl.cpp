/*
 * Shows a diagram of the data model in a read-only scene whose view fills the frame, and passes on
 * the scene's tablaActivada as its own signal. The constructor does all the setup. The list is
 * kept only as a pointer and asked again by GetTablaInicio, so it must outlive those calls.
 */
#include "clientgui/runner/dialogs/ZCEsquemaRunControl.h"

#include "core/model/ZCMapObjeto.h"
#include "core/process/ZCProcesadorLista.h"
#include "devgui/datamodel/schema/ZCEsquemaScene.h"
#include "devgui/datamodel/schema/ZCEsquemaTablaNode.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QGraphicsView>
#include <QVBoxLayout>

ZCEsquemaRunControl::ZCEsquemaRunControl(const ZCMapObjeto* esquema, ZCProcesadorLista* desde, QWidget* padre)
    : QFrame(padre), m_esquema(esquema), m_desde(desde), m_escena(new ZCEsquemaScene(this))
{
    setWindowIcon(GetGestorRecursos()->GetIcono(moEsquema));
    setWindowTitle(esquema->GetNombre());
    m_escena->m_bEditable = false; // and so it never writes
    // Init takes a non-const object; the cast relies on m_bEditable being cleared first.
    m_escena->Init(const_cast<ZCMapObjeto*>(esquema));
    m_escena->setSceneRect(m_escena->itemsBoundingRect().adjusted(-6, -6, 6, 6));
    // Items 300 high give a scene of 312 with its margins, and a preferred height of 318.
    m_alto = int(m_escena->height()) + 6;
    connect(m_escena, &ZCEsquemaScene::tablaActivada, this, &ZCEsquemaRunControl::tablaActivada);
    // Nothing is marked when the diagram lacks the list's table.
    if (ZCEsquemaTablaNode* inicio = m_escena->GetNodoTabla(GetTablaInicio()))
        inicio->m_bTablaInicio = true;

    m_vista = new QGraphicsView(m_escena);
    m_vista->setRenderHints(QPainter::Antialiasing | QPainter::SmoothPixmapTransform);
    m_vista->setDragMode(QGraphicsView::NoDrag);
    m_vista->setRubberBandSelectionMode(Qt::IntersectsItemShape);
    auto* caja = new QVBoxLayout(this);
    caja->setContentsMargins(0, 0, 0, 0);
    caja->setSpacing(0);
    caja->addWidget(m_vista);
    setFocusProxy(m_vista);
}

const ZCMapObjeto* ZCEsquemaRunControl::GetTablaInicio() const { return m_desde->GetTabla(); }

#include "moc_ZCEsquemaRunControl.cpp"
