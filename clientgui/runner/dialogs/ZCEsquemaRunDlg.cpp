/*
 * Offers the tables of a diagram as destinations for the records at hand and keeps the way that
 * was picked. A table activated in the control reaches onTablaActivada, which has m_sendas search
 * the ways: a single one closes the dialog, several go into a list where activating a row decides.
 * m_senda carries the choice to RunSenda, which is meant for after an accepted exec().
 */
#include "clientgui/runner/dialogs/ZCEsquemaRunDlg.h"

#include "basegui/drawing/ZCTonos.h"
#include "clientgui/runner/dialogs/ZCEsquemaRunControl.h"
#include "core/kinds/Esquema.h"
#include "core/kinds/EsquemaItem.h"
#include "core/process/ZCProcesadorLista.h"
#include "devgui/datamodel/schema/ZCEsquemaScene.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QLabel>
#include <QListWidget>
#include <QScreen>
#include <QVBoxLayout>

// The processor is dereferenced for m_sendas, so `desde` must not be null.
ZCEsquemaRunDlg::ZCEsquemaRunDlg(const ZCMapObjeto* esquema, ZCProcesadorLista* desde, QWidget* padre)
    : ZCDialog(QString(), padre, QString(), Qt::Dialog | Qt::WindowTitleHint), m_sendas(esquema, *desde),
      m_control(new ZCEsquemaRunControl(esquema, desde, this)), m_pregunta(new QLabel(this)),
      m_lista(new QListWidget(this))
{
    setWindowIcon(m_control->windowIcon());
    setWindowTitle(m_control->windowTitle());
    QVBoxLayout* caja = AseguraMainLayout();
    caja->addWidget(m_control, 35);

    m_pregunta->setText(QLatin1Char(' ') + tr("Seleccione un camino"));
    m_pregunta->setFrameStyle(QFrame::StyledPanel | QFrame::Plain);
    QFont fuente = m_pregunta->font();
    fuente.setWeight(QFont::Bold);
    fuente.setPointSize(fuente.pointSize() + 2);
    m_pregunta->setFont(fuente);
    // Dark blue would be hard to read on a dark background, so there the colour of the palette
    // stays.
    if (!ZCTonos::EsOscura(palette())) {
        QPalette paleta = m_pregunta->palette();
        paleta.setColor(QPalette::WindowText, Qt::darkBlue);
        m_pregunta->setPalette(paleta);
    }
    m_pregunta->setMinimumHeight(m_pregunta->sizeHint().height() + 4);
    m_pregunta->hide();
    caja->addWidget(m_pregunta);
    m_lista->hide();
    caja->addWidget(m_lista, 10);

    // The whole diagram, if the screen has room for it.
    const QGraphicsScene* escena = m_control->GetScene();
    const QMargins margenes = caja->contentsMargins();
    // Width and height are limited separately to nine tenths of the screen: with 1920 x 1040
    // available the dialog gets at most 1728 x 936.
    resize(QSize(int(escena->width()) + 8 + margenes.left() + margenes.right(),
                 m_control->GetAltoPreferido() + 2 + margenes.top() + margenes.bottom())
               .boundedTo(screen()->availableSize() * 9 / 10));

    setFocusProxy(m_control);
    setFocus();
    connect(m_control, &ZCEsquemaRunControl::tablaActivada, this, &ZCEsquemaRunDlg::onTablaActivada);
    connect(m_lista, &QListWidget::itemActivated, this, &ZCEsquemaRunDlg::onSendaActivated);
}

void ZCEsquemaRunDlg::onTablaActivada(ZCMapObjeto* pMOTabla)
{
    // Cleared first, so that a table without a way leaves no earlier choice for RunSenda.
    m_senda.clear();
    m_halladas = pMOTabla ? m_sendas.Busca(pMOTabla) : QList<SendasEsquema::Senda>();
    const ZCMapObjeto* nodo = m_halladas.isEmpty() ? nullptr : GetNodoTablaEnEsquema(m_control->GetEsquema(), pMOTabla);
    if (!nodo)
        return;
    m_senda = m_halladas.first();
    if (!GetIDObjetoPVCEsquemaItem(nodo).GetMapObjeto())
        return; // nothing would show the records
    if (m_halladas.size() == 1)
        accept();
    else
        OfreceSendas(pMOTabla);
}

void ZCEsquemaRunDlg::OfreceSendas(const ZCMapObjeto* hasta)
{
    m_lista->clear();
    const QIcon icono = GetGestorRecursos()->GetIcono(ZCGestorRecursos::tg_listasalida);
    for (int i = 0; i < m_halladas.size(); ++i) {
        auto* fila = new QListWidgetItem(icono, CalculaDescripcionSenda(m_halladas.at(i)), m_lista);
        // The row keeps its position in m_halladas, by which onSendaActivated finds the way again.
        fila->setData(Qt::UserRole, i);
    }
    m_pregunta->setText(QLatin1Char(' ') + tr("Seleccione uno de los caminos de %1 a %2")
                                               .arg(m_control->GetTablaInicio()->GetNombre(), hasta->GetNombre()));
    // The dialog grows only the first time. For another table the list is just refilled; otherwise
    // each one would add 24 x 96 again.
    if (!m_lista->isHidden())
        return;
    // With the diagram held at its preferred height, the height added below goes to the list.
    m_control->setMaximumHeight(m_control->GetAltoPreferido());
    m_pregunta->show();
    m_lista->show();
    resize(width() + 24, height() + 96);
}

void ZCEsquemaRunDlg::onSendaActivated(QListWidgetItem* pItem)
{
    // A position outside the list gives an empty way, for which RunSenda returns null.
    m_senda = m_halladas.value(pItem->data(Qt::UserRole).toInt());
    accept();
}

ZCProcesadorLista* ZCEsquemaRunDlg::RunSenda() const { return m_senda.isEmpty() ? nullptr : m_sendas.Recorre(m_senda); }

#include "moc_ZCEsquemaRunDlg.cpp"
