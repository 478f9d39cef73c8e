/*
 * Runs what the main windows share: the pointer to the current one, the view menu with its styles,
 * the progress bar and the notices to views. Menus and progress widgets are made on first use and
 * then reused through their members. The style actions call the application, whose change signal
 * comes back to set the check mark, so the mark also follows changes made elsewhere.
 */
#include "basegui/app/ZCMainWindow.h"

#include "basegui/app/ZCApplication.h"
#include "basegui/app/ZCView.h"

#include <QActionGroup>
#include <QHBoxLayout>
#include <QIcon>
#include <QLabel>
#include <QMenu>
#include <QProgressBar>
#include <QStatusBar>
#include <QStyle>
#include <QStyleFactory>
#include <QUndoStack>

namespace {
ZCMainWindow* g_mainWindow = nullptr;
}

ZCMainWindow* GetMainWindow() { return g_mainWindow; }

ZCMainWindow::ZCMainWindow(const QString& nombre, QWidget* parent, Qt::WindowFlags flags)
    : QMainWindow(parent, flags), m_nombre(nombre), m_undoStack(new QUndoStack(this))
{
    g_mainWindow = this;
    statusBar();
}

ZCMainWindow::~ZCMainWindow()
{
    // A window made later has already put itself here; the end of an older one must not clear it.
    if (g_mainWindow == this)
        g_mainWindow = nullptr;
}

QMenu* ZCMainWindow::createMenuVer()
{
    if (!m_menuVer) {
        m_menuVer = new QMenu(tr("&Ver"), this);
        m_pMenuEntorno = new QMenu(tr("&Entorno"), this);
        m_pMenuEntorno->addMenu(GetMenuEstilos());
        m_menuVer->addMenu(m_pMenuEntorno);
    }
    return m_menuVer;
}

QMenu* ZCMainWindow::GetMenuEstilos()
{
    // Without an application object nothing is made and the result is null; a later call tries
    // again.
    if (m_menuEstilos || !GetApplication())
        return m_menuEstilos;

    m_menuEstilos = new QMenu(tr("E&stilo"), this);
    // The group is exclusive: checking one action unchecks the one before, which is why
    // MarcaEstiloActual only ever checks.
    auto* grupo = new QActionGroup(this);
    const auto anade = [this, grupo](const QString& texto) {
        QAction* action = m_menuEstilos->addAction(texto);
        action->setCheckable(true);
        grupo->addAction(action);
        return action;
    };
    connect(anade(GetApplication()->GetTextoEstiloSistema()), &QAction::triggered, this,
            [] { GetApplication()->SetCurrentEstiloSistema(true); });
    m_menuEstilos->addSeparator();
    const QStringList estilos = QStyleFactory::keys();
    for (const QString& estilo : estilos) {
        connect(anade(estilo), &QAction::triggered, this,
                [estilo] { GetApplication()->SetCurrentEstilo(estilo, true); });
    }
    connect(GetApplication(), &ZCApplication::estiloChanged, this, &ZCMainWindow::MarcaEstiloActual);
    MarcaEstiloActual();
    return m_menuEstilos;
}

void ZCMainWindow::MarcaEstiloActual()
{
    // The system entry is assumed, and replaced by the name of the current style only when the
    // system's style is not in use. The match is by text, so the entries must keep the style names
    // unchanged.
    QString estilo = GetApplication()->GetTextoEstiloSistema();
    if (!GetApplication()->EsEstiloSistema())
        GetApplication()->GetNombreCurrentEstilo(estilo);
    const QList<QAction*> acciones = m_menuEstilos->actions();
    for (QAction* action : acciones) {
        if (action->text() == estilo)
            action->setChecked(true);
    }
}

void ZCMainWindow::DuplicarSubMenusVer()
{
    // The new menu shares the actions instead of copying them, so a check mark shows in both
    // places. Entries that open a submenu are left out, because they would still lead to the
    // former submenu; the styles are copied and added separately below.
    const auto copia = [this](const QMenu* menu) {
        auto* nuevo = new QMenu(menu->title(), this);
        const QList<QAction*> acciones = menu->actions();
        for (QAction* action : acciones) {
            if (!action->menu())
                nuevo->addAction(action);
        }
        return nuevo;
    };
    createMenuVer();
    // From here on the members point to the new menus, and what is added through them later goes
    // there and not to the former ones.
    m_pMenuEntorno = copia(m_pMenuEntorno);
    if (m_menuEstilos) {
        m_menuEstilos = copia(m_menuEstilos);
        m_pMenuEntorno->addMenu(m_menuEstilos);
    }
}

void ZCMainWindow::UpdateAllViews(ZCView* sender, int code, void* a1, void* a2, void* a3, void* a4, void* a5, void* a6)
{
    ZCView::NotificaVistas(sender, code, a1, a2, a3, a4, a5, a6);
}

void ZCMainWindow::InitProgressBar(const QString& titulo, const QString& rutaIcono)
{
    // The widgets are built once; EndProgressBar only hides them, and the next call fills them
    // again.
    if (!m_progreso) {
        m_progreso = new QWidget(this);
        auto* layout = new QHBoxLayout(m_progreso);
        layout->setContentsMargins(0, 0, 0, 0);
        layout->addWidget(m_progresoIcono = new QLabel);
        layout->addWidget(m_progresoTitulo = new QLabel);
        layout->addWidget(m_progresoBarra = new QProgressBar);
        m_progresoBarra->setFixedWidth(fontMetrics().averageCharWidth() * 28);
        m_progresoBarra->setMaximumHeight(fontMetrics().height() + 2);
        statusBar()->addPermanentWidget(m_progreso);
    }
    const int lado = style()->pixelMetric(QStyle::PM_SmallIconSize);
    const QIcon icono(rutaIcono);
    m_progresoIcono->setVisible(!icono.isNull());
    m_progresoIcono->setPixmap(icono.pixmap(windowHandle(), QSize(lado, lado)));
    setTitleProgressBar(titulo);
    m_progresoBarra->setValue(0);
    m_progreso->show();
}

void ZCMainWindow::EndProgressBar()
{
    if (m_progreso)
        m_progreso->hide();
}

void ZCMainWindow::setTitleProgressBar(QString titulo)
{
    if (m_progreso)
        m_progresoTitulo->setText(titulo);
}

// Before the first InitProgressBar this does nothing. The bar keeps Qt's default range of 0 to 100
// and ignores values outside it.
void ZCMainWindow::setValueProgressBar(int valor)
{
    if (m_progreso)
        m_progresoBarra->setValue(valor);
}
