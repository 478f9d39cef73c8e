#include "examples/widgets/Paginas.h"

#include "basegui/drawing/ZCIconos.h"
#include "basegui/editors/ZCComboTree.h"
#include "basegui/editors/ZCEditBrowserEstilos.h"
#include "basegui/editors/ZCEditBrowserFont.h"
#include "basegui/editors/ZCEditBrowserStringList.h"
#include "basegui/editors/ZCEditBrowserTexto.h"
#include "basegui/editors/ZCFrameColor.h"
#include "basegui/editors/ZCLabelTextIcon.h"
#include "basegui/editors/ZCListBoxCheck.h"
#include "basegui/editors/ZCPaletaWidget.h"
#include "basegui/editors/ZFilePathEditBrowser.h"

#include <QFormLayout>
#include <QHBoxLayout>
#include <QStandardItemModel>

namespace {
QList<QColor> g_aColores{QColor(0, 0, 0),       QColor(128, 128, 128), QColor(192, 192, 192), QColor(255, 255, 255),
                         QColor(200, 50, 47),   QColor(214, 120, 20),  QColor(230, 190, 40),  QColor(120, 170, 50),
                         QColor(46, 139, 87),   QColor(0, 140, 150),   QColor(42, 110, 187),  QColor(75, 70, 170),
                         QColor(140, 60, 150),  QColor(190, 50, 110),  QColor(120, 80, 50),   QColor(70, 90, 110),
                         QColor(255, 0, 0, 90), QColor(0, 0, 0, 0)};

QStandardItemModel* Campos(QObject* pParent)
{
    auto* pModel = new QStandardItemModel(pParent);
    for (const char* pszTabla : {"Cliente", "Factura", "Artículo"}) {
        auto* pTabla = new QStandardItem(ZCIconos::Get(ZCIconos::Carpeta), QString::fromUtf8(pszTabla));
        for (const char* pszCampo : {"Código", "Nombre", "Fecha de alta", "Saldo"})
            pTabla->appendRow(new QStandardItem(QString::fromUtf8(pszCampo)));
        pModel->appendRow(pTabla);
    }
    return pModel;
}
} // namespace

QWidget* PaginaEleccion()
{
    auto* pPagina = new QWidget;
    auto* pExterior = new QVBoxLayout(pPagina);
    pExterior->setContentsMargins(24, 20, 24, 20);
    pExterior->addWidget(Titulo(QStringLiteral("Valores que se eligen")));
    pExterior->addSpacing(8);

    auto* pForm = new QFormLayout;
    pForm->setVerticalSpacing(9);
    pForm->setHorizontalSpacing(14);
    auto* pFichero = new ZFilePathEditBrowser(nullptr, false, false);
    pFichero->setText(QStringLiteral("/srv/facturas/2026/plantilla.html"));
    pForm->addRow(QStringLiteral("&Fichero"), pFichero);
    auto* pCarpeta = new ZFilePathEditBrowser(nullptr, false, true);
    pCarpeta->setText(QStringLiteral("/srv/facturas"));
    pForm->addRow(QStringLiteral("&Carpeta"), pCarpeta);
    pForm->addRow(QStringLiteral("F&uente"), new ZCEditBrowserFont);
    auto* pEstilos = new ZCEditBrowserEstilos;
    pEstilos->setEstilos(0b1011,
                         {QStringLiteral("Visible"), QStringLiteral("Editable"), QStringLiteral("Obligatorio"),
                          QStringLiteral("Histórico")},
                         0b1111);
    pForm->addRow(QStringLiteral("&Estilos"), pEstilos);
    auto* pLista = new ZCEditBrowserStringList;
    pLista->setLista({QStringLiteral("Madrid"), QStringLiteral("Sevilla"), QStringLiteral("Bilbao")});
    pForm->addRow(QStringLiteral("&Lista"), pLista);
    auto* pTexto = new ZCEditBrowserTexto(nullptr, false, Qt::AlignRight);
    pTexto->SetTexto(QStringLiteral("Entregar por la puerta de atrás.\nLlamar antes."));
    pForm->addRow(QStringLiteral("&Notas"), pTexto);
    auto* pArbol = new ZCComboTree;
    QStandardItemModel* pCampos = Campos(pArbol);
    pArbol->m_bMuestraCamino = true;
    pArbol->m_bSoloHojas = true;
    pArbol->SetModel(pCampos);
    pArbol->SetCurrentModelIndex(pCampos->index(1, 0, pCampos->index(0, 0)));
    pForm->addRow(QStringLiteral("Ca&mpo"), pArbol);
    pExterior->addLayout(pForm);

    pExterior->addSpacing(18);
    auto* pFila = new QHBoxLayout;
    pFila->setSpacing(28);
    auto* pColores = new QVBoxLayout;
    pColores->setSpacing(6);
    pColores->addWidget(Leyenda(QStringLiteral("Colores")));
    auto* pPaleta = new ZCPaletaWidget(&g_aColores, nullptr, false, true);
    pPaleta->setHorizontal(6);
    pPaleta->setFocoEnColor(QColor(42, 110, 187));
    pColores->addWidget(pPaleta);
    auto* pMuestra = new ZCFrameColor;
    pMuestra->setColorFondo(QColor(42, 110, 187));
    pMuestra->setFixedSize(pPaleta->sizeHint().width(), 34);
    QObject::connect(pPaleta, &ZCPaletaWidget::colorFoco, pMuestra, &ZCFrameColor::setColorFondo);
    pColores->addWidget(pMuestra);
    pColores->addStretch();
    pFila->addLayout(pColores);

    auto* pMarcas = new QVBoxLayout;
    pMarcas->setSpacing(6);
    pMarcas->addWidget(Leyenda(QStringLiteral("Lista con marcas")));
    auto* pCheck = new ZCListBoxCheck;
    for (const char* pszGrupo : {"Administración", "Ventas", "Almacén", "Dirección", "Invitados"})
        pCheck->addItem(ZCIconos::Get(ZCIconos::Carpeta), QString::fromUtf8(pszGrupo), qstrlen(pszGrupo) % 2,
                        QString::fromUtf8(pszGrupo));
    pMarcas->addWidget(pCheck);
    pFila->addLayout(pMarcas, 1);

    auto* pRotulos = new QVBoxLayout;
    pRotulos->setSpacing(6);
    pRotulos->addWidget(Leyenda(QStringLiteral("Rótulos")));
    auto* pRotulo = new ZCLabelTextIcon;
    pRotulo->setIcono(ZCIconos::Get(ZCIconos::Informacion).pixmap(32, 32));
    pRotulo->setTexto(QStringLiteral("Los cambios valen desde\nla próxima conexión."));
    pRotulos->addWidget(pRotulo);
    auto* pFaja = new ZCFrameColor;
    pFaja->setColorFondo(QColor(70, 90, 110));
    pFaja->setColorTexto(Qt::white);
    pFaja->setTexto(QStringLiteral("Parámetros"), Qt::Vertical);
    pFaja->setFixedWidth(20);
    pRotulos->addWidget(pFaja, 1);
    pFila->addLayout(pRotulos, 1);
    pExterior->addLayout(pFila, 1);
    return pPagina;
}
