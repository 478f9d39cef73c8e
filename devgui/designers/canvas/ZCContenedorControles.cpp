/*
 * Keeps the wrappers of the controls on a canvas: it builds them from the objects of a form or
 * report section, makes new ones, measures them and deletes them. Subclasses supply the map object
 * and the wrapper through NewMapControl() and CreaControl(), and this class joins the two and adds
 * the result to m_controles. It also draws the grid and decides, in EscribeAhora(), whether a new
 * size may reach the object.
 */
#include "devgui/designers/canvas/ZCContenedorControles.h"

#include "core/kinds/Control.h"
#include "core/kinds/Informe.h"
#include "devgui/designers/controls/ZCCtrlBase.h"
#include "devgui/editors/Edicion.h"

#include <QPainter>

static constexpr int MINIMO_CONTROL = 4;
static constexpr int PASO_GRID = 10;

// As a sub-window Qt asks the shortcuts of the controls only when the focus is inside, where it never is.
ZCContenedorControles::ZCContenedorControles(QWidget* padre, EModo modo)
    : QWidget(padre, modo == modoDiseno ? Qt::SubWindow : Qt::WindowFlags()), m_modo(modo)
{
    setBackgroundRole(QPalette::Window);
    setAutoFillBackground(true);
    setCursor(Qt::ArrowCursor);
}

ZCContenedorControles::~ZCContenedorControles() { DeleteAllControles(); }

void ZCContenedorControles::SetMapObjetoContenedor(ZCMapObjeto* objeto) { m_objeto = objeto; }

void ZCContenedorControles::SetGridEnabled(bool grid)
{
    m_grid = grid;
    update();
}

// The wrappers are added to those already there, so a rebuild has to call DeleteAllControles()
// first or each control would appear twice.
void ZCContenedorControles::CreaControles(EMITipoMapObjeto kind)
{
    if (!m_objeto)
        return;
    const auto crea = [this](ZCMapObjeto* objeto) {
        if (objeto)
            m_controles.append(CreaControl(objeto, this));
    };
    // Kinds with a physical order are kept in a sublist, the others in a subcaja. Either may be
    // null, and then nothing is created.
    if (ZCMapObjeto::EsOrdenFisico(kind)) {
        if (const auto* lista = m_objeto->GetSublista(kind))
            for (ZCMapObjeto* objeto : *lista)
                crea(objeto);
    } else if (const auto* caja = m_objeto->GetSubcaja(kind))
        for (ZCMapObjeto* objeto : *caja)
            crea(objeto);
}

void ZCContenedorControles::CreaControles()
{
    switch (m_objeto ? m_objeto->GetTipo() : moNinguno) {
    case moFormulario: CreaControles(moControl); break;
    case moSeccionInforme: CreaControles(moControlInforme); break;
    default: break;
    }
}

void ZCContenedorControles::DeleteAllControles()
{
    // A widget that dies may ask for the controls.
    const QList<ZCCtrlBase*> controles = std::exchange(m_controles, {});
    qDeleteAll(controles);
}

// Only takes the wrapper out of the list; it is not deleted.
void ZCContenedorControles::RemoveControl(ZCCtrlBase* control) { m_controles.removeOne(control); }

ZCCtrlBase* ZCContenedorControles::CreaNewControl(const QPoint& punto, int tipo, int subtipo)
{
    // The size is still invalid here and is filled in from the size hint of the new control.
    QRect rect(punto, QSize());
    return CreaNewControl(rect, true, tipo, subtipo);
}

ZCCtrlBase* ZCContenedorControles::CreaNewControl(QRect& rect, int tipo, int subtipo)
{
    return CreaNewControl(rect, false, tipo, subtipo);
}

ZCCtrlBase* ZCContenedorControles::CreaNewControl(QRect& rect, bool punto, int tipo, int subtipo)
{
    // The object is made without a rectangle because its natural size is known only once the
    // wrapper exists. The geometry is written into it at the end.
    ZCCtrlBase* control = CreaControl(NewMapControl(tipo, subtipo, nullptr), this);
    QWidget* widget = control->GetWidget();
    if (punto)
        rect.setSize(CompruebaSizeMinControl(control->GetSizeHint()));
    else if (widget && EsMenorSizeMinControl(rect.size()))
        rect.setSize(CompruebaSizeMinControl(widget->sizeHint()));
    if (widget)
        widget->setGeometry(rect);
    control->SetX(rect.x());
    control->SetY(rect.y());
    control->SetAncho(rect.width());
    control->SetAlto(rect.height());
    m_controles.append(control);
    return control;
}

QSize ZCContenedorControles::CalculaSizeMin() const
{
    // Both corners belong to the rectangle, so an empty canvas gives 11 + 1 = 12 on each side. A
    // control at x 100 with a width of 50 has its right edge at 149 and needs 150.
    QRect rect(QPoint(0, 0), QPoint(11, 11));
    for (const ZCCtrlBase* control : m_controles)
        if (const QWidget* widget = control->GetWidget())
            rect |= widget->geometry();
    return {rect.right() + 1, rect.bottom() + 1};
}

QSize ZCContenedorControles::CompruebaSizeMinControl(const QSize& size) const
{
    return size.expandedTo({MINIMO_CONTROL, MINIMO_CONTROL});
}

bool ZCContenedorControles::EsMenorSizeMinControl(const QSize& size) const
{
    return size.width() < MINIMO_CONTROL || size.height() < MINIMO_CONTROL;
}

void ZCContenedorControles::OnControlesChanged() {}

QColor ZCContenedorControles::GetColorGrid() const { return Qt::black; }

bool ZCContenedorControles::EscribeAhora() const
{
    // A pending resize means that Qt held the event back while the widget was hidden, so it is no
    // change by the user. SePuedeEditar() comes last and is asked only when everything else allows
    // writing.
    return m_objeto && m_escribeGeometria && m_modo == modoDiseno && !testAttribute(Qt::WA_PendingResizeEvent) &&
           SePuedeEditar(m_objeto);
}

void ZCContenedorControles::paintEvent(QPaintEvent* event)
{
    QWidget::paintEvent(event);
    if (!m_objeto || !m_grid)
        return;
    // A tile of 10 x 10 with one coloured pixel in its corner is repeated by the brush, which puts
    // dots at 0, 10, 20 and so on in both directions.
    QPixmap punto(PASO_GRID, PASO_GRID);
    punto.fill(Qt::transparent);
    // The temporary painter ends with this statement, so the pixmap is finished before the brush
    // uses it.
    QPainter(&punto).fillRect(0, 0, 1, 1, GetColorGrid());
    QPainter(this).fillRect(rect(), QBrush(punto));
}

#include "moc_ZCContenedorControles.cpp"
