/*
 * Adds the dialogs for moving between records and for searching by words to the list of windows.
 * Each is made only when its function is called, and the two navigators look up their table at
 * that moment, so the solution has to live until then.
 */
#include "examples/ventanas/Ventanas.h"

#include "clientgui/runner/dialogs/ZCBusquedaPalabrasDlg.h"
#include "clientgui/runner/dialogs/ZCNaveganteDlg.h"
#include "core/model/ZCMapCaja.h"
#include "examples/ribera/Solucion.h"

/// How the user finds records, and goes from some to others.
void VentanasBuscar(const Solucion& solucion, ListaVentanas& ventanas)
{
    // The mode also chooses the table: zero starts from FACTURAS, another value from CLIENTES.
    const auto navegante = [&](const char* fichero, const char* titulo, int modo) {
        ventanas += {fichero, QString::fromUtf8(titulo), [&solucion, modo]() -> QWidget* {
                         const ZCMapObjeto* tabla =
                             solucion.datos->GetObjeto(moTabla, QLatin1String(modo ? "CLIENTES" : "FACTURAS"));
                         return new ZCNaveganteDlg(modo, solucion.aplicacion, tabla, nullptr);
                     }};
    };
    navegante("navegante_maestros", "Ir a los maestros", ZCNaveganteDlg::Maestros);
    navegante("navegante_plurales", "Ir a los plurales", ZCNaveganteDlg::PluralesDeUno);
    ventanas += {QStringLiteral("busqueda_palabras"), QStringLiteral("Buscar por palabras"),
                 [] { return new ZCBusquedaPalabrasDlg(nullptr, ZCBusquedaPalabrasDlg::Palabras); }};
}
