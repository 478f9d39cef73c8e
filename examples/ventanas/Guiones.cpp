/*
 * Registers the windows that work on the file bank of the application box: script editors, the
 * file panel, two searches and a file chooser. The anade helper wraps every creator so that its
 * widget gets the same size. Sample files enter the bank when their window is first made, so
 * windows opened later can find them there.
 */
#include "examples/ventanas/Ventanas.h"

#include "devgui/script/ZCBankDirSelectFileDialog.h"
#include "devgui/script/ZCEditScript.h"
#include "devgui/script/ZCPanelBanco.h"
#include "devgui/script/ZCPanelBuscar.h"
#include "examples/ribera/Solucion.h"

#include <QComboBox>
#include <QLineEdit>
#include <QTimer>

// Returns the bank's file of that name or creates it with the given content. An existing item
// keeps its content and contenido is ignored, so reopening a window does not add a second file.
// The name must belong to a file, since the cast is unchecked.
static ZCBankFile* FicheroDeMuestra(ZCMapCaja* caja, const QString& nombre, const QByteArray& contenido)
{
    if (ZCBankItem* item = caja->GetBank().GetItem(nombre))
        return static_cast<ZCBankFile*>(item);
    ZCBankFile* fichero = caja->GetBank().NewItemFile(nombre);
    fichero->SetContenido(contenido);
    return fichero;
}

/// Where scripts and other texts of a box are written.
void VentanasGuiones(const Solucion& solucion, ListaVentanas& ventanas)
{
    ZCMapCaja* app = solucion.aplicacion;
    const auto anade = [&](const char* fichero, const char* titulo, const std::function<QWidget*()>& crea) {
        // Captures crea by copy: the parameter refers to a temporary that is gone once anade
        // returns, long before the entry is called.
        ventanas += {fichero, QString::fromUtf8(titulo), [crea] {
                         QWidget* widget = crea();
                         widget->resize(900, 560);
                         return widget;
                     }};
    };
    anade("guion_script", "Un script", [app] {
        // The path must lead to a file in the bank, as the cast does not check the kind of item.
        auto* script = static_cast<ZCBankFile*>(app->GetBank().GetItemFromPath(QStringLiteral("scripts/clasifica.js")));
        return new ZCEditScript(app, script, nullptr);
    });
    anade("guion_error", "Un script con un error", [app] {
        // The third line of the script has no value after the equals sign, which gives the syntax
        // check an error to report.
        auto* ventana = new ZCEditScript(
            app, FicheroDeMuestra(app, QStringLiteral("error.js"), "// Suma\nvar total = 0;\nvar suma = ;\ntotal;\n"),
            nullptr);
        // The check waits for the event loop, so it runs after the widget has been returned and
        // resized. With ventana as context, it is dropped if the window is destroyed first.
        QTimer::singleShot(0, ventana, &ZCEditScript::onCheckSyntaxJS);
        return ventana;
    });
    anade("guion_html", "Una página", [app] {
        return new ZCEditScript(
            app,
            FicheroDeMuestra(
                app, QStringLiteral("carta.html"),
                "<html>\n<body>\n<h1>Tostadero La Ribera</h1>\n<p>Café recién tostado.</p>\n</body>\n</html>\n"),
            nullptr);
    });
    anade("guion_svg", "Un dibujo", [app] {
        return new ZCEditScript(
            app,
            FicheroDeMuestra(app, QStringLiteral("taza.svg"),
                             "<svg xmlns=\"http://www.w3.org/2000/svg\" width=\"120\" height=\"80\">\n"
                             "  <ellipse cx=\"60\" cy=\"40\" rx=\"50\" ry=\"30\" fill=\"#7a5c48\"/>\n</svg>\n"),
            nullptr);
    });
    anade("guion_banco", "Los ficheros de un proyecto", [app] {
        auto* panel = new ZCPanelBanco;
        panel->SetCaja(app);
        return panel;
    });
    anade("guion_buscar", "Buscar en los scripts", [app] {
        auto* panel = new ZCPanelBuscar;
        panel->SetCaja(app);
        panel->findChild<QLineEdit*>()->setText(QStringLiteral("cliente"));
        // Emitting the signal stands in for pressing Enter, so whatever is connected to it runs
        // without a keyboard.
        emit panel->findChild<QLineEdit*>()->returnPressed();
        return panel;
    });
    anade("guion_buscar_objetos", "Buscar en los objetos", [app] {
        auto* panel = new ZCPanelBuscar;
        panel->SetCaja(app);
        // Chosen before the signal is emitted, so the search starts in the right mode. The enum
        // value serves as the index, so the combo box must list its entries in enum order.
        panel->findChild<QComboBox*>()->setCurrentIndex(ZCPanelBuscar::enObjetos);
        panel->findChild<QLineEdit*>()->setText(QStringLiteral("cliente"));
        emit panel->findChild<QLineEdit*>()->returnPressed();
        return panel;
    });
    anade("guion_elegir", "Elegir un fichero", [app] {
        auto* dialogo = new ZCBankDirSelectFileDialog(app, true, nullptr);
        dialogo->SelectItemByPath(QStringLiteral("(CurrentProject)/scripts/clasifica.js"));
        return dialogo;
    });
}
