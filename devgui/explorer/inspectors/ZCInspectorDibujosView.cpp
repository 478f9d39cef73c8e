/*
 * Shows the drawings model as a grid of icons and keeps it in step with changes to the project.
 * Notices arrive by two ways, OnUpdateView and the deletion signal of the store, and both end in
 * Rehaz, which empties the list at once and fills it again from the event loop. Opening an item is
 * passed on as objetoActivated.
 */
#include "devgui/explorer/inspectors/ZCInspectorDibujosView.h"

#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapObjeto.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/explorer/inspectors/ZCInspectorDibujosModel.h"

#include <QFontMetrics>
#include <QListView>
#include <QVBoxLayout>

ZCInspectorDibujosView::ZCInspectorDibujosView(ZCMapCaja* caja, bool conHerencia, QWidget* parent)
    : QWidget(parent), m_caja(caja), m_modelo(new ZCInspectorDibujosModel(caja, conHerencia, this)),
      m_lista(new QListView(this))
{
    m_lista->setModel(m_modelo);
    m_lista->setViewMode(QListView::IconMode);
    m_lista->setIconSize(QSize(128, 128));
    // A cell leaves 16 pixels beyond the icon of 128, plus the height of one line of text for the
    // name.
    m_lista->setGridSize(QSize(144, 144 + m_lista->fontMetrics().height()));
    m_lista->setResizeMode(QListView::Adjust);
    connect(m_lista, &QListView::activated, this, &ZCInspectorDibujosView::onActivatedItem);
    auto* layout = new QVBoxLayout(this);
    layout->setContentsMargins(0, 0, 0, 0);
    layout->addWidget(m_lista);
    // A drawing may also go with its box, without a notice.
    connect(GetEstibador(), &ZCMapEstibador::signalObjetoDeleted, this, [this](const ZCMapObjeto* objeto) {
        if (objeto->GetTipo() == moDibujo)
            Rehaz();
    });
}

bool ZCInspectorDibujosView::EsConHerencia() const { return m_modelo->EsConHerencia(); }

void ZCInspectorDibujosView::SetCaja(ZCMapCaja* caja)
{
    m_caja = caja;
    m_modelo->SetCaja(caja);
}

void ZCInspectorDibujosView::Rehaz()
{
    // The rows hold plain pointers to objects that may be on their way out, so they must go now
    // and not with the queued refill.
    m_modelo->SetCaja(nullptr);
    if (m_rehacer)
        return;
    // Ten notices in a row empty the list ten times but queue one refill.
    m_rehacer = true;
    QMetaObject::invokeMethod(
        this,
        [this] {
            // If the box has been destroyed meanwhile, m_caja is null and the list stays empty.
            m_rehacer = false;
            m_modelo->SetCaja(m_caja);
        },
        Qt::QueuedConnection);
}

void ZCInspectorDibujosView::OnUpdateView(ZCView*, int code, void* a1, void*, void*, void*, void*, void*)
{
    if (code == NotificacionPreRecargaProyecto || code == NotificacionRecargaProyecto)
        Rehaz();
    else if ((code == NotificacionInsertado || code == NotificacionModificado || code == NotificacionRecargaObjeto) &&
             a1 && static_cast<ZCMapObjeto*>(a1)->GetTipo() == moDibujo)
        Rehaz();
}

void ZCInspectorDibujosView::onActivatedItem(const QModelIndex& index)
{
    if (ZCMapObjeto* dibujo = m_modelo->GetMapObjeto(index))
        emit objetoActivated(dibujo);
}

#include "moc_ZCInspectorDibujosView.cpp"
