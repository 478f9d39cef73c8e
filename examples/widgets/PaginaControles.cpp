#include "examples/widgets/Paginas.h"

#include "basegui/app/ZCToolBar.h"
#include "basegui/drawing/ZCIconos.h"

#include <QCheckBox>
#include <QComboBox>
#include <QGridLayout>
#include <QGroupBox>
#include <QLabel>
#include <QMenu>
#include <QPushButton>
#include <QRadioButton>
#include <QTabWidget>
#include <QToolBox>
#include <QToolButton>

namespace {
/// One of a kind as it is, chosen, and disabled.
template<typename Boton>
void Tres(QGridLayout* pLayout, const char* pszTexto)
{
    const int nFila = pLayout->rowCount();
    for (int i = 0; i < 3; ++i) {
        auto* pBoton = new Boton(QString::fromUtf8(pszTexto));
        pBoton->setAutoExclusive(false);
        pBoton->setChecked(i > 0);
        pBoton->setEnabled(i < 2);
        pLayout->addWidget(pBoton, nFila, i);
    }
}
} // namespace

QWidget* PaginaControles()
{
    auto* pPagina = new QWidget;
    auto* pExterior = new QVBoxLayout(pPagina);
    pExterior->setContentsMargins(24, 20, 24, 20);
    pExterior->setSpacing(14);
    pExterior->addWidget(Titulo(QStringLiteral("Controles corrientes")));

    auto* pToolBar = new ZCToolBar(pPagina, Qt::ToolButtonTextUnderIcon);
    pToolBar->addAction(ZCIconos::Get(ZCIconos::Fichero), QStringLiteral("Nuevo"));
    pToolBar->addAction(ZCIconos::Get(ZCIconos::Carpeta), QStringLiteral("Abrir"));
    pToolBar->addSeparator();
    QAction* pMarcada = pToolBar->addAction(ZCIconos::Get(ZCIconos::Lista), QStringLiteral("Lista"));
    pMarcada->setCheckable(true);
    pMarcada->setChecked(true);
    pToolBar->addAction(ZCIconos::Get(ZCIconos::Imprimir), QStringLiteral("Imprimir"))->setEnabled(false);
    pExterior->addWidget(pToolBar);

    auto* pFila = new QHBoxLayout;
    pFila->setSpacing(24);
    auto* pBotones = new QGroupBox(QStringLiteral("Botones"));
    auto* pLayout = new QGridLayout(pBotones);
    pLayout->setHorizontalSpacing(14);
    auto* pPrincipal = new QPushButton(QStringLiteral("Principal"));
    pPrincipal->setDefault(true);
    auto* pDesactivado = new QPushButton(QStringLiteral("Desactivado"));
    pDesactivado->setEnabled(false);
    pLayout->addWidget(new QPushButton(QStringLiteral("Normal")), 0, 0);
    pLayout->addWidget(pPrincipal, 0, 1);
    pLayout->addWidget(pDesactivado, 0, 2);
    Tres<QCheckBox>(pLayout, "Con IVA");
    Tres<QRadioButton>(pLayout, "Al contado");
    int nColumna = 0;
    for (const bool bEditable : {false, true, false}) {
        auto* pCombo = new QComboBox;
        pCombo->setEditable(bEditable);
        pCombo->addItems({QStringLiteral("España"), QStringLiteral("Portugal"), QStringLiteral("Francia")});
        pCombo->setEnabled(nColumna < 2);
        pLayout->addWidget(pCombo, 3 + 1, nColumna++);
    }
    pFila->addWidget(pBotones, 1);

    auto* pPestanas = new QTabWidget;
    for (const char* pszPestana : {"Cliente", "Facturas", "Contactos"}) {
        auto* pTexto = new QLabel(QString::fromUtf8(pszPestana));
        pTexto->setAlignment(Qt::AlignCenter);
        pPestanas->addTab(pTexto, QString::fromUtf8(pszPestana));
    }
    pPestanas->setTabEnabled(2, false);
    pFila->addWidget(pPestanas, 1);
    pExterior->addLayout(pFila);

    auto* pCaja = new QToolBox;
    for (const char* pszParte : {"Datos generales", "Condiciones", "Notas"}) {
        auto* pTexto = new QLabel(QStringLiteral("El cliente paga a 30 días."));
        pTexto->setAlignment(Qt::AlignLeft | Qt::AlignTop);
        pTexto->setMargin(11);
        pCaja->addItem(pTexto, QString::fromUtf8(pszParte));
    }
    pExterior->addWidget(pCaja, 1);
    return pPagina;
}

QWidget* VentanaMenu()
{
    auto* pMenu = new QMenu;
    pMenu->addAction(ZCIconos::Get(ZCIconos::Fichero), QStringLiteral("&Nuevo"))->setShortcut(QKeySequence::New);
    QAction* pActual = pMenu->addAction(ZCIconos::Get(ZCIconos::Carpeta), QStringLiteral("&Abrir..."));
    pActual->setShortcut(QKeySequence::Open);
    pMenu->addSeparator();
    QAction* pMarcada = pMenu->addAction(QStringLiteral("Ver el &total"));
    pMarcada->setCheckable(true);
    pMarcada->setChecked(true);
    pMenu->addMenu(QStringLiteral("&Estilo"))->addAction(QStringLiteral("Fusion"));
    pMenu->addAction(QStringLiteral("&Borrar"))->setEnabled(false);
    pMenu->setActiveAction(pActual);
    return pMenu;
}
