/*
 * Builds a page of standard Qt controls in their usual states, and a menu that stands alone. The
 * page stacks a tool bar, a row with buttons and tabs, and a tool box. Nothing is connected to an
 * action: the controls are there to show how style and palette draw them.
 */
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
void Tres(QGridLayout* layout, const char* rotulo)
{
    // rowCount() is the first free row once row 0 is filled, so the push buttons have to be placed
    // before this is called. The two calls below then use rows 1 and 2.
    const int numeroFila = layout->rowCount();
    for (int i = 0; i < 3; ++i) {
        auto* pulsador = new Boton(QString::fromUtf8(rotulo));
        // Radio buttons with the same parent exclude each other by default. Here two of the three
        // are to stay checked.
        pulsador->setAutoExclusive(false);
        // Together with the next line this gives unchecked, checked, and checked but disabled, for
        // i = 0, 1 and 2.
        pulsador->setChecked(i > 0);
        pulsador->setEnabled(i < 2);
        layout->addWidget(pulsador, numeroFila, i);
    }
}
} // namespace

QWidget* PaginaControles()
{
    auto* pagina = new QWidget;
    auto* exterior = new QVBoxLayout(pagina);
    exterior->setContentsMargins(24, 20, 24, 20);
    exterior->setSpacing(14);
    exterior->addWidget(Titulo(QStringLiteral("Controles corrientes")));

    auto* toolBar = new ZCToolBar(pagina, Qt::ToolButtonTextUnderIcon);
    toolBar->addAction(ZCIconos::Get(ZCIconos::Fichero), QStringLiteral("Nuevo"));
    toolBar->addAction(ZCIconos::Get(ZCIconos::Carpeta), QStringLiteral("Abrir"));
    toolBar->addSeparator();
    QAction* marcada = toolBar->addAction(ZCIconos::Get(ZCIconos::Lista), QStringLiteral("Lista"));
    // Needed before the check mark can show, as an action is not checkable by default.
    marcada->setCheckable(true);
    marcada->setChecked(true);
    toolBar->addAction(ZCIconos::Get(ZCIconos::Imprimir), QStringLiteral("Imprimir"))->setEnabled(false);
    exterior->addWidget(toolBar);

    auto* fila = new QHBoxLayout;
    fila->setSpacing(24);
    auto* botones = new QGroupBox(QStringLiteral("Botones"));
    auto* layout = new QGridLayout(botones);
    layout->setHorizontalSpacing(14);
    auto* principal = new QPushButton(QStringLiteral("Principal"));
    // Styles draw the default button apart from the others, which is the difference to see here.
    principal->setDefault(true);
    auto* desactivado = new QPushButton(QStringLiteral("Desactivado"));
    desactivado->setEnabled(false);
    layout->addWidget(new QPushButton(QStringLiteral("Normal")), 0, 0);
    layout->addWidget(principal, 0, 1);
    layout->addWidget(desactivado, 0, 2);
    Tres<QCheckBox>(layout, "Con IVA");
    Tres<QRadioButton>(layout, "Al contado");
    int numeroColumna = 0;
    // The three combos are plain, editable and disabled. The last one is disabled because
    // numeroColumna has reached 2 by then.
    for (const bool editable : {false, true, false}) {
        auto* combo = new QComboBox;
        combo->setEditable(editable);
        combo->addItems({QStringLiteral("España"), QStringLiteral("Portugal"), QStringLiteral("Francia")});
        combo->setEnabled(numeroColumna < 2);
        // This row is fixed, not taken from rowCount() as in Tres. One more call of Tres would fit
        // in row 3, but a second would share row 4 with the combos.
        layout->addWidget(combo, 3 + 1, numeroColumna++);
    }
    fila->addWidget(botones, 1);

    auto* pestanas = new QTabWidget;
    for (const char* pestana : {"Cliente", "Facturas", "Contactos"}) {
        auto* campoTexto = new QLabel(QString::fromUtf8(pestana));
        campoTexto->setAlignment(Qt::AlignCenter);
        pestanas->addTab(campoTexto, QString::fromUtf8(pestana));
    }
    // Index 2 is the tab Contactos, which shows how a disabled tab looks.
    pestanas->setTabEnabled(2, false);
    fila->addWidget(pestanas, 1);
    exterior->addLayout(fila);

    auto* caja = new QToolBox;
    for (const char* parte : {"Datos generales", "Condiciones", "Notas"}) {
        auto* campoTexto = new QLabel(QStringLiteral("El cliente paga a 30 días."));
        campoTexto->setAlignment(Qt::AlignLeft | Qt::AlignTop);
        campoTexto->setMargin(11);
        caja->addItem(campoTexto, QString::fromUtf8(parte));
    }
    exterior->addWidget(caja, 1);
    return pagina;
}

// Returns the menu without opening it; showing and deleting it is left to the caller.
QWidget* VentanaMenu()
{
    auto* menu = new QMenu;
    // Standard keys, so the combination shown beside the text is the usual one of the platform.
    menu->addAction(ZCIconos::Get(ZCIconos::Fichero), QStringLiteral("&Nuevo"))->setShortcut(QKeySequence::New);
    QAction* actual = menu->addAction(ZCIconos::Get(ZCIconos::Carpeta), QStringLiteral("&Abrir..."));
    actual->setShortcut(QKeySequence::Open);
    menu->addSeparator();
    QAction* marcada = menu->addAction(QStringLiteral("Ver el &total"));
    marcada->setCheckable(true);
    marcada->setChecked(true);
    // The submenu made by addMenu() belongs to menu and needs no deleting.
    menu->addMenu(QStringLiteral("&Estilo"))->addAction(QStringLiteral("Fusion"));
    menu->addAction(QStringLiteral("&Borrar"))->setEnabled(false);
    // Marks Abrir as if the mouse were on it, so a still picture also shows the highlighted state.
    menu->setActiveAction(actual);
    return menu;
}
