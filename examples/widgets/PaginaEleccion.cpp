/*
 * Gathers editors whose value is picked rather than typed, such as paths, fonts, styles, lists and
 * tree entries, in a form. Below it stand three columns with a palette, a list with marks, and
 * labels. The palette is tied to a sample that takes on the colour in focus; the other widgets
 * work on their own.
 */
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
// ZCPaletaWidget gets the address of this list, so it has to outlive the page, which a local
// variable would not. The last two entries are not opaque: a red with alpha 90 and a black that is
// fully transparent.
QList<QColor> g_colores{QColor(0, 0, 0),       QColor(128, 128, 128), QColor(192, 192, 192), QColor(255, 255, 255),
                        QColor(200, 50, 47),   QColor(214, 120, 20),  QColor(230, 190, 40),  QColor(120, 170, 50),
                        QColor(46, 139, 87),   QColor(0, 140, 150),   QColor(42, 110, 187),  QColor(75, 70, 170),
                        QColor(140, 60, 150),  QColor(190, 50, 110),  QColor(120, 80, 50),   QColor(70, 90, 110),
                        QColor(255, 0, 0, 90), QColor(0, 0, 0, 0)};

// Makes a tree of two levels, three tables with the same four fields each. The model belongs to
// padre, and the items belong to the model.
QStandardItemModel* Campos(QObject* padre)
{
    auto* model = new QStandardItemModel(padre);
    for (const char* nombreTabla : {"Cliente", "Factura", "Artículo"}) {
        auto* tabla = new QStandardItem(ZCIconos::Get(ZCIconos::Carpeta), QString::fromUtf8(nombreTabla));
        for (const char* campo : {"Código", "Nombre", "Fecha de alta", "Saldo"})
            tabla->appendRow(new QStandardItem(QString::fromUtf8(campo)));
        model->appendRow(tabla);
    }
    return model;
}
} // namespace

QWidget* PaginaEleccion()
{
    auto* pagina = new QWidget;
    auto* exterior = new QVBoxLayout(pagina);
    exterior->setContentsMargins(24, 20, 24, 20);
    exterior->addWidget(Titulo(QStringLiteral("Valores que se eligen")));
    exterior->addSpacing(8);

    auto* form = new QFormLayout;
    form->setVerticalSpacing(9);
    form->setHorizontalSpacing(14);
    auto* elegido = new ZFilePathEditBrowser(nullptr, false, false);
    elegido->setText(QStringLiteral("/srv/facturas/2026/plantilla.html"));
    form->addRow(QStringLiteral("&Fichero"), elegido);
    // Differs from the editor above only in the last argument, true for a folder.
    auto* carpeta = new ZFilePathEditBrowser(nullptr, false, true);
    carpeta->setText(QStringLiteral("/srv/facturas"));
    form->addRow(QStringLiteral("&Carpeta"), carpeta);
    form->addRow(QStringLiteral("F&uente"), new ZCEditBrowserFont);
    auto* estilos = new ZCEditBrowserEstilos;
    // The first number has bits 0, 1 and 3 set and bit 2 clear; the last has one set bit for each
    // of the four names.
    estilos->setEstilos(0b1011,
                        {QStringLiteral("Visible"), QStringLiteral("Editable"), QStringLiteral("Obligatorio"),
                         QStringLiteral("Histórico")},
                        0b1111);
    form->addRow(QStringLiteral("&Estilos"), estilos);
    auto* lista = new ZCEditBrowserStringList;
    lista->setLista({QStringLiteral("Madrid"), QStringLiteral("Sevilla"), QStringLiteral("Bilbao")});
    form->addRow(QStringLiteral("&Lista"), lista);
    auto* campoTexto = new ZCEditBrowserTexto(nullptr, false, Qt::AlignRight);
    campoTexto->SetTexto(QStringLiteral("Entregar por la puerta de atrás.\nLlamar antes."));
    form->addRow(QStringLiteral("&Notas"), campoTexto);
    auto* arbol = new ZCComboTree;
    // The combo is the parent of the model, so both go together and nothing has to be deleted
    // here.
    QStandardItemModel* campos = Campos(arbol);
    // Both settings are made before the model and the current entry are handed over.
    arbol->m_bMuestraCamino = true;
    arbol->m_bSoloHojas = true;
    arbol->SetModel(campos);
    // Row 1 under the first table, which is Cliente and its field Nombre. A field has no children,
    // so it agrees with m_bSoloHojas, while a table would not.
    arbol->SetCurrentModelIndex(campos->index(1, 0, campos->index(0, 0)));
    form->addRow(QStringLiteral("Ca&mpo"), arbol);
    exterior->addLayout(form);

    exterior->addSpacing(18);
    auto* fila = new QHBoxLayout;
    fila->setSpacing(28);
    auto* colores = new QVBoxLayout;
    colores->setSpacing(6);
    colores->addWidget(Leyenda(QStringLiteral("Colores")));
    auto* paleta = new ZCPaletaWidget(&g_colores, nullptr, false, true);
    paleta->setHorizontal(6);
    // This colour is one of the entries in g_colores, so the palette has a cell for it.
    paleta->setFocoEnColor(QColor(42, 110, 187));
    colores->addWidget(paleta);
    auto* muestra = new ZCFrameColor;
    // Set by hand to the colour in focus, as the connection is made only afterwards and passes on
    // later changes.
    muestra->setColorFondo(QColor(42, 110, 187));
    // Taken after the palette has been set up, so the sample matches the width it asks for.
    muestra->setFixedSize(paleta->sizeHint().width(), 34);
    QObject::connect(paleta, &ZCPaletaWidget::colorFoco, muestra, &ZCFrameColor::setColorFondo);
    colores->addWidget(muestra);
    colores->addStretch();
    fila->addLayout(colores);

    auto* marcas = new QVBoxLayout;
    marcas->setSpacing(6);
    marcas->addWidget(Leyenda(QStringLiteral("Lista con marcas")));
    auto* check = new ZCListBoxCheck;
    // The third argument is the length in bytes modulo 2, a plain way to get a mixture. An
    // accented letter takes two bytes in UTF-8, so Administración has 15 and gives 1, as does
    // Invitados with 9; Ventas, Almacén and Dirección give 0.
    for (const char* grupo : {"Administración", "Ventas", "Almacén", "Dirección", "Invitados"})
        check->addItem(ZCIconos::Get(ZCIconos::Carpeta), QString::fromUtf8(grupo), qstrlen(grupo) % 2,
                       QString::fromUtf8(grupo));
    marcas->addWidget(check);
    fila->addLayout(marcas, 1);

    auto* rotulos = new QVBoxLayout;
    rotulos->setSpacing(6);
    rotulos->addWidget(Leyenda(QStringLiteral("Rótulos")));
    auto* rotulo = new ZCLabelTextIcon;
    rotulo->setIcono(ZCIconos::Get(ZCIconos::Informacion).pixmap(32, 32));
    rotulo->setTexto(QStringLiteral("Los cambios valen desde\nla próxima conexión."));
    rotulos->addWidget(rotulo);
    auto* faja = new ZCFrameColor;
    faja->setColorFondo(QColor(70, 90, 110));
    faja->setColorTexto(Qt::white);
    // The text runs vertically, so the strip can be just 20 pixels wide and take the height that
    // is left in its column.
    faja->setTexto(QStringLiteral("Parámetros"), Qt::Vertical);
    faja->setFixedWidth(20);
    rotulos->addWidget(faja, 1);
    fila->addLayout(rotulos, 1);
    exterior->addLayout(fila, 1);
    return pagina;
}
