/*
 * Forwards what a script asks of a view to the view itself or to the MDI window around it. Marco
 * finds the main window, Ventana the frame of the view in it, and Lugar falls back to the view
 * when there is no frame. Size, position, style and plain showing go through Lugar and so work in
 * both cases, while maximizing, moving, resizing and stacking need the frame and do nothing
 * without it. The object is a child of its view, so m_vista lasts as long as it does.
 */
#include "clientgui/runner/script/ZMdiView.h"

#include "clientgui/runner/ZCPVControl.h"
#include "clientgui/runner/script/ZCViewPVC.h"
#include "devgui/shell/ZCMainWindowMapVision.h"

#include <QMdiSubWindow>
#include <QScriptEngine>

ZMdiView::ZMdiView(ZCViewMapVision* pView) : QObject(pView), m_vista(pView) {}

ZCMainWindowMapVision* ZMdiView::Marco() { return qobject_cast<ZCMainWindowMapVision*>(GetMainWindow()); }

QMdiSubWindow* ZMdiView::Ventana() const { return Marco() ? Marco()->GetMdiFrame(m_vista) : nullptr; }

QWidget* ZMdiView::Lugar() const
{
    QWidget* ventana = Ventana();
    return ventana ? ventana : m_vista;
}

int ZMdiView::type() const { return m_vista->type(); }
QString ZMdiView::title() const { return m_vista->m_szTitulo; }

void ZMdiView::setTitle(QString szTitle)
{
    if (Marco())
        Marco()->SetTituloView(m_vista, szTitle);
}

QString ZMdiView::styleSheet() const { return Lugar()->styleSheet(); }
void ZMdiView::setStyleSheet(QString szCssText) { Lugar()->setStyleSheet(szCssText); }
bool ZMdiView::isVisible() const { return m_vista->isVisible(); }
// Without a frame this and isMinimized are both false, even if the view fills the screen.
bool ZMdiView::isMaximized() const { return Ventana() && Ventana()->isMaximized(); }
bool ZMdiView::isMinimized() const { return Ventana() && Ventana()->isMinimized(); }
void ZMdiView::show() { Lugar()->show(); }
void ZMdiView::hide() { Lugar()->hide(); }

void ZMdiView::showMaximized()
{
    if (!Ventana())
        return;
    if (Ventana()->isMinimized()) // from there Qt gets no further than to its normal size
        Ventana()->showNormal();
    Ventana()->showMaximized();
}

void ZMdiView::showMinimized()
{
    if (Ventana())
        Ventana()->showMinimized();
}

void ZMdiView::showNormal()
{
    if (Ventana())
        Ventana()->showNormal();
}

int ZMdiView::x() const { return Lugar()->x(); }
int ZMdiView::y() const { return Lugar()->y(); }
int ZMdiView::width() const { return Lugar()->width(); }
int ZMdiView::height() const { return Lugar()->height(); }

void ZMdiView::move(int x, int y)
{
    if (Ventana())
        Ventana()->move(x, y);
}

void ZMdiView::resize(int nWidth, int nHeight)
{
    if (Ventana())
        Ventana()->resize(nWidth, nHeight);
}

void ZMdiView::setFocus() { m_vista->setFocus(Qt::OtherFocusReason); }

void ZMdiView::close()
{
    if (Marco())
        Marco()->closeView(m_vista);
}

void ZMdiView::lower()
{
    if (Ventana())
        Ventana()->lower();
}

void ZMdiView::raise()
{
    if (Ventana())
        Ventana()->raise();
}

void ZMdiView::repaint() { Lugar()->repaint(); }
void ZMdiView::update() { Lugar()->update(); }

QObject* ZMdiView::centralWidget() const
{
    // A data view answers with its ZCPVControl; where the cast or the control is null, the view's
    // central widget stands in.
    auto* deDatos = qobject_cast<ZCViewPVC*>(m_vista);
    QWidget* pvc = deDatos ? deDatos->GetPVControl() : nullptr; // not what it lies in
    return pvc ? pvc : m_vista->centralWidget();
}

QObject* ZMdiView::root() const
{
    // Type 0, TypeGeneric, gives null before the cast is tried.
    auto* vista = type() ? qobject_cast<ZCViewPVC*>(m_vista) : nullptr;
    return vista ? vista->root() : nullptr;
}

void registerZMdiViewClass(QScriptEngine* pEngine)
{
    // The meta-object brings its enumerators along, so a script that reads ZMdiView.TypeGrid gets
    // 2.
    pEngine->globalObject().setProperty(QStringLiteral("ZMdiView"),
                                        pEngine->newQMetaObject(&ZMdiView::staticMetaObject));
}

#include "moc_ZMdiView.cpp"
