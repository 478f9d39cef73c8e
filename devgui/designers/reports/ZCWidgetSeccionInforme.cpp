/*
 * Builds one pane of the report designer, a splitter with the title, rulers and canvas at the left
 * and an empty filler at the right. The constructor makes the widgets; ActualizaSeccion then fills
 * the canvas and works out the sizes from the inside out, starting with the canvas. In the other
 * direction, EscribeSize hands the size of the canvas to the section.
 */
#include "devgui/designers/reports/ZCWidgetSeccionInforme.h"

#include "core/kinds/SeccionInforme.h"
#include "devgui/designers/canvas/ZCTrackerContenedor.h"
#include "devgui/designers/reports/ZCSeccionInforme.h"
#include "devgui/designers/reports/ZCWidgetReglaInforme.h"

#include <QGridLayout>
#include <QLabel>

ZCWidgetSeccionInforme::ZCWidgetSeccionInforme(ZCMapObjeto* seccion, int anchoRelleno, bool primera, QWidget* padre)
    : QSplitter(Qt::Horizontal, padre), m_seccion(seccion), m_id(seccion->GetIdentificador()),
      m_contenido(new QWidget(this)), m_relleno(new QWidget(this)), m_anchoRelleno(anchoRelleno)
{
    setChildrenCollapsible(false);
    // The panes change when the handle is let go, not while it is dragged, so one drag gives one
    // splitterMoved.
    setOpaqueResize(false);
    m_tracker = new ZCTrackerContenedor(m_contenido);
    m_lienzo = new ZCSeccionInforme(m_tracker);

    if (primera) {
        m_reglaArriba = new ZCWidgetReglaInforme(Qt::Horizontal);
        m_reglaArriba->setFixedHeight(m_reglaArriba->sizeHint().height());
        m_reglaArriba->SetTrackerContenedor(m_tracker);
    }
    m_reglaIzquierda = new ZCWidgetReglaInforme(Qt::Vertical);
    m_reglaIzquierda->setFixedWidth(m_reglaIzquierda->sizeHint().width());
    m_reglaIzquierda->SetTrackerContenedor(m_tracker);

    m_titulo = new QLabel;
    m_titulo->setSizePolicy(QSizePolicy::Expanding, QSizePolicy::Fixed);
    m_titulo->setMinimumWidth(1); // a section can be narrower than its title
    m_titulo->setAutoFillBackground(true);
    m_titulo->setIndent(4);
    m_titulo->setBackgroundRole(QPalette::Window); // not that of the area around the report
    m_titulo->setForegroundRole(QPalette::WindowText);
    // A click on title or rulers selects the section.
    m_contenido->setFocusPolicy(Qt::ClickFocus);
    m_contenido->setFocusProxy(m_tracker);

    // The rulers share the coordinates of the canvas.
    auto* rejilla = new QGridLayout(m_contenido);
    // CalculaSizeContenido adds up bare widget sizes, so margins or spacing here would make its
    // result too small.
    rejilla->setContentsMargins(0, 0, 0, 0);
    rejilla->setSpacing(0);
    if (m_reglaArriba)
        rejilla->addWidget(m_reglaArriba, 0, 1);
    rejilla->addWidget(m_titulo, 1, 1);
    rejilla->addWidget(m_reglaIzquierda, 2, 0);
    rejilla->addWidget(m_tracker, 2, 1);
    rejilla->setRowStretch(2, 1);
    rejilla->setColumnStretch(1, 1);

    m_tracker->SetContenedor(m_lienzo);
}

void ZCWidgetSeccionInforme::SetSeccion(ZCMapObjeto* seccion)
{
    // A new section is only stored; its controls appear with ActualizaSeccion(true). With null the
    // identifier stays as it was, so that the pane can be matched again, and the canvas drops its
    // controls.
    m_seccion = seccion;
    if (seccion)
        m_id = seccion->GetIdentificador();
    else
        m_tracker->Reconstruye(nullptr);
}

QSize ZCWidgetSeccionInforme::CalculaSizeContenido() const
{
    // Takes the present size of the tracker, so ResizeToWidget has to come first. A ruler 20 wide
    // beside a tracker of 600 gives 620.
    return {m_reglaIzquierda->width() + m_tracker->width(),
            m_titulo->sizeHint().height() + (m_reglaArriba ? m_reglaArriba->height() : 0) + m_tracker->height()};
}

void ZCWidgetSeccionInforme::ActualizaSeccion(bool completa)
{
    if (!m_seccion)
        return;
    if (completa) {
        m_tracker->Reconstruye(m_seccion);
        m_titulo->setText(GetDescripcionTipoSeccionInforme(m_seccion));
    }
    // The order matters: the canvas takes the size of the section, the tracker follows the canvas,
    // and only then can the content be measured.
    m_lienzo->setGeometry(QRect(QPoint(0, 0), m_lienzo->GetSizeSeccion()));
    m_tracker->ResizeToWidget();
    const QSize size = CalculaSizeContenido();
    m_contenido->resize(size);
    m_relleno->resize(m_anchoRelleno, size.height());
    // The handle needs its own room. With a content of 620, a filler of 100 and a handle of 5, the
    // splitter is 725 wide, and setSizes can give both panes exactly what they ask for.
    resize(size.width() + m_anchoRelleno + handleWidth(), size.height());
    setSizes({size.width(), m_anchoRelleno});
}

void ZCWidgetSeccionInforme::EnsanchaRelleno(int pixels)
{
    // Splitter and filler grow by the same amount, so the content keeps its width. A negative
    // number narrows them.
    m_anchoRelleno += pixels;
    m_relleno->resize(m_anchoRelleno, m_relleno->height());
    resize(width() + pixels, height());
    setSizes({m_contenido->width(), m_anchoRelleno});
}

void ZCWidgetSeccionInforme::EscribeSize()
{
    // Writing is switched on just for this call and left off, so that a later layout does not
    // write to the section through this flag.
    m_lienzo->SetEscribeGeometria(true);
    m_lienzo->EscribeSize();
    m_lienzo->SetEscribeGeometria(false);
}

void ZCWidgetSeccionInforme::MuestraFoco(bool foco)
{
    // Starts from the palette of the splitter, not from that of the title, which may still hold
    // the highlight colours; that is how the normal colours come back when the focus goes.
    QPalette paleta = palette();
    paleta.setColor(m_titulo->foregroundRole(),
                    palette().color(foco ? QPalette::HighlightedText : m_titulo->foregroundRole()));
    paleta.setColor(m_titulo->backgroundRole(),
                    palette().color(foco ? QPalette::Highlight : m_titulo->backgroundRole()));
    m_titulo->setPalette(paleta);
}

#include "moc_ZCWidgetSeccionInforme.cpp"
