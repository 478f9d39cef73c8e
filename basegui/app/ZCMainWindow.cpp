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
ZCMainWindow* g_pMainWindow = nullptr;
}

ZCMainWindow* GetMainWindow() { return g_pMainWindow; }

ZCMainWindow::ZCMainWindow(const QString& szNombre, QWidget* pParent, Qt::WindowFlags flags)
    : QMainWindow(pParent, flags), m_szNombre(szNombre), m_pUndoStack(new QUndoStack(this))
{
    g_pMainWindow = this;
    statusBar();
}

ZCMainWindow::~ZCMainWindow()
{
    if (g_pMainWindow == this)
        g_pMainWindow = nullptr;
}

QMenu* ZCMainWindow::createMenuVer()
{
    if (!m_pMenuVer) {
        m_pMenuVer = new QMenu(tr("&Ver"), this);
        m_pMenuEntorno = new QMenu(tr("&Entorno"), this);
        m_pMenuEntorno->addMenu(GetMenuEstilos());
        m_pMenuVer->addMenu(m_pMenuEntorno);
    }
    return m_pMenuVer;
}

QMenu* ZCMainWindow::GetMenuEstilos()
{
    if (m_pMenuEstilos || !GetApplication())
        return m_pMenuEstilos;

    m_pMenuEstilos = new QMenu(tr("E&stilo"), this);
    auto* pGrupo = new QActionGroup(this);
    const auto anade = [this, pGrupo](const QString& szTexto) {
        QAction* pAction = m_pMenuEstilos->addAction(szTexto);
        pAction->setCheckable(true);
        pGrupo->addAction(pAction);
        return pAction;
    };
    connect(anade(GetApplication()->GetTextoEstiloSistema()), &QAction::triggered, this,
            [] { GetApplication()->SetCurrentEstiloSistema(true); });
    m_pMenuEstilos->addSeparator();
    const QStringList aszEstilos = QStyleFactory::keys();
    for (const QString& szEstilo : aszEstilos) {
        connect(anade(szEstilo), &QAction::triggered, this,
                [szEstilo] { GetApplication()->SetCurrentEstilo(szEstilo, true); });
    }
    connect(GetApplication(), &ZCApplication::estiloChanged, this, &ZCMainWindow::MarcaEstiloActual);
    MarcaEstiloActual();
    return m_pMenuEstilos;
}

void ZCMainWindow::MarcaEstiloActual()
{
    QString szEstilo = GetApplication()->GetTextoEstiloSistema();
    if (!GetApplication()->EsEstiloSistema())
        GetApplication()->GetNombreCurrentEstilo(szEstilo);
    const QList<QAction*> aActions = m_pMenuEstilos->actions();
    for (QAction* pAction : aActions) {
        if (pAction->text() == szEstilo)
            pAction->setChecked(true);
    }
}

void ZCMainWindow::DuplicarSubMenusVer()
{
    const auto copia = [this](const QMenu* pMenu) {
        auto* pCopia = new QMenu(pMenu->title(), this);
        const QList<QAction*> aActions = pMenu->actions();
        for (QAction* pAction : aActions) {
            if (!pAction->menu())
                pCopia->addAction(pAction);
        }
        return pCopia;
    };
    createMenuVer();
    m_pMenuEntorno = copia(m_pMenuEntorno);
    if (m_pMenuEstilos) {
        m_pMenuEstilos = copia(m_pMenuEstilos);
        m_pMenuEntorno->addMenu(m_pMenuEstilos);
    }
}

void ZCMainWindow::UpdateAllViews(ZCView* pSender, int nCode, void* a1, void* a2, void* a3, void* a4, void* a5,
                                  void* a6)
{
    ZCView::NotificaVistas(pSender, nCode, a1, a2, a3, a4, a5, a6);
}

void ZCMainWindow::InitProgressBar(const QString& szTitulo, const QString& szIcono)
{
    if (!m_pProgreso) {
        m_pProgreso = new QWidget(this);
        auto* pLayout = new QHBoxLayout(m_pProgreso);
        pLayout->setContentsMargins(0, 0, 0, 0);
        pLayout->addWidget(m_pProgresoIcono = new QLabel);
        pLayout->addWidget(m_pProgresoTitulo = new QLabel);
        pLayout->addWidget(m_pProgresoBarra = new QProgressBar);
        m_pProgresoBarra->setFixedWidth(fontMetrics().averageCharWidth() * 28);
        m_pProgresoBarra->setMaximumHeight(fontMetrics().height() + 2);
        statusBar()->addPermanentWidget(m_pProgreso);
    }
    const int nLado = style()->pixelMetric(QStyle::PM_SmallIconSize);
    const QIcon icono(szIcono);
    m_pProgresoIcono->setVisible(!icono.isNull());
    m_pProgresoIcono->setPixmap(icono.pixmap(windowHandle(), QSize(nLado, nLado)));
    setTitleProgressBar(szTitulo);
    m_pProgresoBarra->setValue(0);
    m_pProgreso->show();
}

void ZCMainWindow::EndProgressBar()
{
    if (m_pProgreso)
        m_pProgreso->hide();
}

void ZCMainWindow::setTitleProgressBar(QString szTitulo)
{
    if (m_pProgreso)
        m_pProgresoTitulo->setText(szTitulo);
}

void ZCMainWindow::setValueProgressBar(int nValor)
{
    if (m_pProgreso)
        m_pProgresoBarra->setValue(nValor);
}
