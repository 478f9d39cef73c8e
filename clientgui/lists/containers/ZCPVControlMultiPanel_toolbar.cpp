/*
 * Builds the toolbar that leads from panel to panel and sets zoom and panel size.
 * CreateToolBarMultipanel makes the controls and must run before the first panel is created,
 * because CreaPanel reads m_lupa. IniciaToolBarMultipanel comes later, once m_tamano is known, and
 * connects the zoom box and the sliders only after setting them. SetSceneScale applies a zoom and
 * RedimAllPanels a new size; both start m_llena, since other panels may have come into sight.
 */
#include "clientgui/lists/containers/ZCGraphicsView.h"
#include "clientgui/lists/containers/ZCPVControlMultiPanel.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "core/kinds/Multipanel.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QComboBox>
#include <QGraphicsScene>
#include <QGraphicsView>
#include <QLabel>
#include <QSlider>
#include <QToolBar>

// From panel to panel, and how large everything is.

static constexpr double sinLupa = 0.99; ///< from here on panels can be read as they are

void ZCPVControlMultiPanel::CreateToolBarMultipanel()
{
    const ZCGestorRecursos& recursos = *GetGestorRecursos();
    QToolBar* barra = CreateToolBar(GetPosicionToolbarMultipanel(GetObjetoMain()) == pgArriba);
    barra->addAction(recursos.GetIconoDeRuta(QStringLiteral(":/Resources/tg_arrow_first.png")), tr("Primer panel"),
                     this, &ZCPVControlMultiPanel::onFirstPVCPanel);
    barra->addAction(recursos.GetIcono(ZCGestorRecursos::tg_arrow_left), tr("Panel anterior"), this,
                     &ZCPVControlMultiPanel::onPrevPVCPanel);
    barra->addAction(recursos.GetIcono(ZCGestorRecursos::tg_arrow_right), tr("Panel siguiente"), this,
                     &ZCPVControlMultiPanel::onNextPVCPanel);
    barra->addAction(recursos.GetIconoDeRuta(QStringLiteral(":/Resources/tg_arrow_last.png")), tr("Ultimo panel"), this,
                     &ZCPVControlMultiPanel::onLastPVCPanel);
    barra->addSeparator();
    const QIcon lupa = recursos.GetIcono(ZCGestorRecursos::tg_lupa);
    m_lupa = barra->addAction(lupa, tr("Lupa automática"), this, &ZCPVControlMultiPanel::onLupaAuto);
    m_lupa->setCheckable(true);
    // This sends toggled but not triggered, so onLupaAuto does not run yet.
    m_lupa->setChecked(true);
    m_zoom = new QComboBox(barra);
    for (const char* zoom : {QT_TR_NOOP("10%"), QT_TR_NOOP("15%"), QT_TR_NOOP("20%"), QT_TR_NOOP("25%"),
                             QT_TR_NOOP("33%"), QT_TR_NOOP("50%"), QT_TR_NOOP("75%"), QT_TR_NOOP("100%"),
                             QT_TR_NOOP("125%"), QT_TR_NOOP("150%"), QT_TR_NOOP("200%")})
        m_zoom->addItem(lupa, tr(zoom));
    // Percentages other than those listed can be typed, too.
    m_zoom->setEditable(true);
    m_zoom->setAccessibleName(tr("Zoom"));
    barra->addWidget(m_zoom);
    barra->addSeparator();
    const auto regla = [barra](const QString& nombre, int maximo) {
        auto* etiqueta = new QLabel(QStringLiteral(" %1 ").arg(nombre), barra);
        auto* regla = new QSlider(Qt::Horizontal, barra);
        constexpr int minimo = 20, larga = 120;
        regla->setRange(minimo, maximo);
        regla->setMaximumWidth(larga);
        regla->setAccessibleName(nombre);
        barra->addWidget(etiqueta);
        barra->addWidget(regla);
        return regla;
    };
    m_ancho = regla(tr("Ancho ítem:"), 1200);
    m_alto = regla(tr("Alto ítem:"), 900);
}

// The signals are connected last, so setting the sliders does not resize the panels. A width of
// 1500 shows as 1200, the end of the slider, while m_tamano stays 1500.
void ZCPVControlMultiPanel::IniciaToolBarMultipanel()
{
    const int zoom = GetZoomMultipanel(GetObjetoMain()) > 0 ? GetZoomMultipanel(GetObjetoMain()) : 50;
    SetSceneScale(zoom / 100.);
    m_zoom->setEditText(QStringLiteral("%1%").arg(zoom));
    m_ancho->setValue(int(m_tamano.width()));
    m_alto->setValue(int(m_tamano.height()));
    connect(m_zoom, &QComboBox::editTextChanged, this, &ZCPVControlMultiPanel::onSceneScaleChanged);
    connect(m_ancho, &QSlider::valueChanged, this, &ZCPVControlMultiPanel::onResizeItemWidth);
    connect(m_alto, &QSlider::valueChanged, this, &ZCPVControlMultiPanel::onResizeItemHeight);
}

void ZCPVControlMultiPanel::onNextPVCPanel()
{
    if (GetNumeroPaneles())
        ActivaYMuestra(GetVisible(m_activo + 1, 1));
}

void ZCPVControlMultiPanel::onPrevPVCPanel()
{
    // Without an active panel the search starts at -1, just as from panel 0.
    if (GetNumeroPaneles())
        ActivaYMuestra(GetVisible(qMax(0, m_activo) - 1, -1));
}

void ZCPVControlMultiPanel::SetLupas(bool automatica, bool alPulsar)
{
    for (const Panel& panel : m_paneles) {
        panel.item->SetEfectoAutoLupa(automatica);
        panel.item->SetEfectoClickLupa(alPulsar);
    }
}

void ZCPVControlMultiPanel::onLupaAuto() { SetLupas(m_lupa->isChecked(), !m_lupa->isChecked()); }

// Runs on each change while the user types. "75%" gives 0.75; text that is no number gives 0,
// which SetSceneScale raises to its minimum.
void ZCPVControlMultiPanel::onSceneScaleChanged(const QString& szScale)
{
    SetSceneScale(szScale.section(tr("%"), 0, 0).toDouble() / 100);
}

// The new scale replaces the old one instead of multiplying it. Above sinLupa both magnifier
// effects are off, but m_lupa keeps its check mark, so they return in the same mode when the user
// zooms out.
void ZCPVControlMultiPanel::SetSceneScale(double escala)
{
    constexpr double minima = 0.01, maxima = 10; // panels keep a picture of what they show
    m_escala = qBound(minima, escala, maxima);
    m_vista->setTransform(QTransform::fromScale(m_escala, m_escala));
    if (m_activo >= 0 && m_activo < GetNumeroPaneles())
        m_vista->ensureVisible(m_paneles[size_t(m_activo)].item);
    m_lupa->setEnabled(m_escala <= sinLupa);
    if (m_lupa->isEnabled())
        onLupaAuto();
    else
        SetLupas(false, false);
    m_llena.start(0);
}

// A value of 0 or less leaves that dimension as it is, so width and height can be changed one at a
// time. The grid depends on the size, so the panels are all placed again.
void ZCPVControlMultiPanel::RedimAllPanels(double ancho, double alto)
{
    if (ancho > 0)
        m_tamano.setWidth(ancho);
    if (alto > 0)
        m_tamano.setHeight(alto);
    Coloca();
    if (m_activo >= 0 && m_activo < GetNumeroPaneles())
        m_vista->ensureVisible(m_paneles[size_t(m_activo)].item);
    m_llena.start(0);
}
