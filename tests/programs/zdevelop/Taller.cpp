/*
 * Shows the real main window over the sample solution and turns each call into mouse and key
 * events, so that a test goes the way a person goes. Keys are sent to whichever window has the
 * focus, and GetConTeclado gives it back to the main window when nobody has it. Clicks need a
 * cell's rectangle, so rows are first expanded and scrolled into sight. Relee makes the objects of
 * a box anew, so a test finds them again with Busca and keeps no pointers across it.
 */
#include "tests/programs/zdevelop/Taller.h"

#include "basegui/app/ZCMainWindow.h"
#include "basegui/models/ZCDragTreeView.h"
#include "core/model/Marcas.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/editors/inspector/ZCMapObjetoPropertyModel.h"
#include "devgui/editors/inspector/ZCMapObjetoPropertyTreeView.h"
#include "devgui/explorer/objects/ZCPanelProyecto.h"
#include "devgui/explorer/objects/ZCProyectoModel.h"

#include <QAbstractProxyModel>
#include <QAction>
#include <QApplication>
#include <QMenuBar>
#include <QPointer>
#include <QTest>
#include <QWindow>

Taller::Taller() : m_solucion(CreaSolucion())
{
    m_ventana.setAnimated(false); // Qt loses the animation of a panel that still moves when its window goes
    m_ventana.resize(1600, 1000);
    m_ventana.show();
    m_ventana.activateWindow();
    if (!QTest::qWaitForWindowActive(&m_ventana))
        qWarning("the window has no keyboard");
    for (ZCMapCaja* caja : {m_solucion.datos, m_solucion.aplicacion})
        caja->SetAbierta(true);
    emit m_ventana.cajasCambiadas();
    m_ventana.EligeCaja(m_solucion.aplicacion);
}

Taller::~Taller()
{
    // Marks are cleared before close(), so that the window closes with no box counted as modified.
    for (const ZCMapCaja* caja : ZCMainWindowDevelop::GetCajasModificadas())
        caja->SetUnModified();
    m_ventana.close();
    // Whatever was left to deleteLater() goes here, while the window, the solution and the
    // application still live; the members are destroyed only afterwards, in that order.
    QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
}

ZCMapObjeto* Taller::Busca(const ZCMapCaja* caja, std::initializer_list<QPair<EMITipoMapObjeto, const char*>> camino)
{
    const ZCContenedorMapObjetos* contenedor = caja;
    ZCMapObjeto* objeto = nullptr;
    for (const auto& paso : camino) {
        // Each step looks inside the object found by the step before. A step that finds nothing
        // leaves null for all that follow, and an empty way gives null too.
        objeto = contenedor ? contenedor->GetObjeto(paso.first, QLatin1String(paso.second)) : nullptr;
        contenedor = objeto;
    }
    return objeto;
}

void Taller::Relee(ZCMapCaja* caja)
{
    // The bytes are taken before anybody hears of the reload, so what is read back is the box as
    // it stands now.
    const QByteArray datos = DatosDeCaja(caja);
    emit GetEstibador()->signalCajaPorReleer(caja);
    {
        // The inner block ends the life of `matriculas` before signalCajaReleida goes out.
        const ConservaMatriculas matriculas(*caja);
        QDataStream guardado(datos);
        caja->LoadBinary(guardado);
    }
    emit GetEstibador()->signalCajaReleida(caja);
}

// By hand

/// A dialog that has just closed leaves nobody with the keyboard here.
static QWindow* GetConTeclado()
{
    // Null when the window does not become active in time; Tecla and Teclea then send nothing.
    if (!QGuiApplication::focusWindow() && GetMainWindow()) {
        GetMainWindow()->activateWindow();
        if (!QTest::qWaitForWindowActive(GetMainWindow()))
            return nullptr;
    }
    return QGuiApplication::focusWindow();
}

void Taller::DaTeclado()
{
    GetConTeclado();
    QCoreApplication::processEvents(); // panels may follow
}

void Taller::Tecla(int tecla)
{
    // Key and modifiers share one int: Qt::CTRL + Qt::Key_Z is 0x0400005A, which splits into 0x5A
    // and 0x04000000.
    const auto letra = Qt::Key(tecla & ~int(Qt::KeyboardModifierMask));
    const auto con = Qt::KeyboardModifiers(tecla & int(Qt::KeyboardModifierMask));
    const QPointer<QWindow> ventana = GetConTeclado();
    if (ventana)
        QTest::keyPress(ventana, letra, con);
    if (ventana) // else the press has closed it
        QTest::keyRelease(ventana, letra, con);
}

void Taller::Teclea(const QString& texto)
{
    // The window is asked for at each character, since a key may open or close one. Only Latin-1
    // characters can be typed.
    for (const QChar c : texto)
        if (QWindow* ventana = GetConTeclado())
            QTest::keyClick(ventana, c.toLatin1());
}

QAction* Taller::GetOrden(const char* texto) const
{
    // The whole text must match, and submenus are not searched. A disabled command is returned as
    // well.
    for (const QAction* menu : m_ventana.menuBar()->actions())
        for (QAction* accion : menu->menu() ? menu->menu()->actions() : QList<QAction*>())
            if (accion->text() == QString::fromUtf8(texto))
                return accion;
    return nullptr;
}

void Taller::Pulsa(QAbstractItemView* vista, const QModelIndex& celda, Qt::KeyboardModifiers con)
{
    vista->scrollTo(celda);
    QTest::mouseClick(vista->viewport(), Qt::LeftButton, con, vista->visualRect(celda).center());
}

void Taller::PulsaDosVeces(QAbstractItemView* vista, const QModelIndex& celda)
{
    // The rectangle is asked for again after the first click, which may have scrolled the view.
    Pulsa(vista, celda);
    QTest::mouseDClick(vista->viewport(), Qt::LeftButton, {}, vista->visualRect(celda).center());
}

// In the panels

void Taller::PulsaOrden(const char* panel, const char* texto)
{
    // Several actions may bear the same text: the first enabled one is triggered, and none at all
    // when every one is disabled.
    for (QAction* accion : m_ventana.findChild<QDockWidget*>(QString::fromUtf8(panel))->findChildren<QAction*>())
        if (accion->text() == QString::fromUtf8(texto) && accion->isEnabled())
            return accion->trigger();
}

void Taller::VeAInicio() { m_ventana.SetCurrentVistaMDI(m_ventana.GetVistaMDI(0)); }

ZCMapObjeto* Taller::Crea(ZCMapCaja* caja, EMITipoMapObjeto kind)
{
    m_ventana.EligeCaja(caja);
    return m_ventana.findChild<ZCPanelProyecto*>()->NuevoObjeto(kind);
}

static QModelIndex FilaDe(ZCDragTreeView* arbol, const ZCMapObjeto* objeto)
{
    const QModelIndex fila = qobject_cast<ZCProyectoModel*>(arbol->model())->LocalizarObjeto(objeto);
    // A row below a collapsed parent has an empty rectangle and cannot be clicked, so all its
    // ancestors are expanded.
    for (QModelIndex padre = fila.parent(); padre.isValid(); padre = padre.parent())
        arbol->expand(padre);
    return fila;
}

void Taller::Senala(const ZCMapObjeto* objeto)
{
    m_ventana.EligeCaja(objeto->GetCaja());
    auto* arbol = EnPanel<ZCDragTreeView>("Objetos");
    Pulsa(arbol, FilaDe(arbol, objeto));
}

void Taller::Abre(const ZCMapObjeto* objeto)
{
    m_ventana.EligeCaja(objeto->GetCaja());
    auto* arbol = EnPanel<ZCDragTreeView>("Objetos");
    PulsaDosVeces(arbol, FilaDe(arbol, objeto));
}

ZCMapObjetoPropertyModel* Taller::GetPropiedades() const
{
    return EnPanel<ZCMapObjetoPropertyTreeView>("Propiedades")->findChild<ZCMapObjetoPropertyModel*>();
}

ZCMapObjeto* Taller::GetMostrado() const { return GetPropiedades()->GetMapObjetoMostrado(); }

bool Taller::Pulsa(const QModelIndex& propiedad)
{
    auto* inspector = EnPanel<ZCMapObjetoPropertyTreeView>("Propiedades");
    // The view shows a proxy of the property model. A property that the proxy hides maps to an
    // invalid index, and the answer is false.
    const QModelIndex celda = qobject_cast<QAbstractProxyModel*>(inspector->model())->mapFromSource(propiedad);
    inspector->expand(celda.parent());
    if (!celda.isValid())
        return false;
    Pulsa(inspector, celda);
    // An editor has opened only if the focus is in a child of the inspector, not in the inspector
    // itself.
    return inspector->isAncestorOf(QApplication::focusWidget()) && QApplication::focusWidget() != inspector;
}

bool Taller::Escribe(const QModelIndex& propiedad, const QString& texto)
{
    if (!Pulsa(propiedad))
        return false;
    // Selects the old value, so that the typed text replaces it.
    Tecla(Qt::CTRL + Qt::Key_A);
    Teclea(texto);
    Tecla(Qt::Key_Return);
    return true;
}
