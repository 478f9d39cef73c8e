/*
 * Adds the dialogs in which developers choose controls, objects, tables, commands or values, along
 * with the object gallery and the dialog that resolves identifiers. Each entry is a lambda that
 * builds its dialog when called and selects or fills something first, so that it does not open
 * bare. The objects are looked up by fixed identifiers at that moment, so the two projects in
 * Solucion must contain them.
 */
#include "examples/ventanas/Ventanas.h"

#include "core/kinds/Instruccion.h"
#include "core/model/ZCMapCaja.h"
#include "core/values/ZCEnumList.h"
#include "devgui/pickers/ZCComandosDlg.h"
#include "devgui/pickers/ZCControlesTreeDlg.h"
#include "devgui/pickers/ZCDlgEnumSelect.h"
#include "devgui/pickers/ZCGaleriaObjetos.h"
#include "devgui/pickers/ZCSelectMapObjetoDlg.h"
#include "devgui/pickers/ZCSelectMapTablaDlg.h"
#include "devgui/pickers/clipboard/ZCMimeDataMap.h"
#include "examples/ribera/Solucion.h"

#include <QDialog>
#include <QLineEdit>

/// In a process that works on a record.
static ZCMapObjeto* InstruccionDeMuestra(const ZCMapCaja* caja)
{
    // Neither lookup is tested for null: the process VER_FACTURA must exist and have an
    // instruction at index 1.
    return caja->GetObjeto(moProceso, QLatin1String("VER_FACTURA"))->GetObjetoEn(moInstruccion, 1);
}

/// What developers choose from.
void VentanasSelectores(const Solucion& solucion, ListaVentanas& ventanas)
{
    const ZCMapCaja* app = solucion.aplicacion;
    // Captures the list by reference, which is fine because it is used only inside this function.
    // The crea functions stored in the list live longer, so what they capture matters more.
    const auto anade = [&](const char* fichero, const char* titulo, const std::function<QWidget*()>& crea) {
        ventanas += {fichero, QString::fromUtf8(titulo), crea};
    };
    // The pointer is copied into the lambda, so the local variable may go; the application object
    // must still exist when the window is made.
    anade("selector_controles", "Elegir un control", [app] {
        auto* dialogo =
            new ZCControlesTreeDlg(app->GetObjeto(moFormulario, QLatin1String("ARTICULO")), false, true, nullptr);
        dialogo->SetControlSelect(QStringLiteral("MOVIMIENTOS.FECHA"));
        return dialogo;
    });
    anade("selector_objetos", "Elegir un objeto", [app] {
        auto* dialogo = new ZCSelectMapObjetoDlg(app, false, nullptr);
        dialogo->ShowTipoMapObjeto();
        dialogo->SetMapObjetoSelect(app->GetObjeto(moFormulario, QLatin1String("ARTICULO")));
        return dialogo;
    });
    // This lambda keeps a reference to solucion, so the caller's object must outlive the list of
    // windows.
    anade("selector_tablas", "Elegir una tabla o un campo", [&solucion] {
        auto* dialogo = new ZCSelectMapTablaDlg(solucion.aplicacion, nullptr);
        // The field selected belongs to the data project, although the dialog is opened on the
        // application.
        dialogo->SetMapObjetoSelect(
            solucion.datos->GetObjeto(moTabla, QLatin1String("ARTICULOS"))->GetObjetoEn(moCampo, 1));
        return dialogo;
    });
    // The lambda copies only the pointer filtro, which stays valid because string literals last
    // for the whole program. A filter with text, such as accion, gets the name
    // selector_comandos_filtro.
    for (const char* filtro : {"", "accion"})
        anade(*filtro ? "selector_comandos_filtro" : "selector_comandos",
              *filtro ? "Elegir un comando: filtro" : "Elegir un comando", [app, filtro] {
                  ZCMapObjeto* instruccion = InstruccionDeMuestra(app);
                  auto* dialogo = new ZCComandosDlg(instruccion, nullptr);
                  dialogo->SetCurrentCmd(GetComandoInstruccion(instruccion));
                  // The filter is typed into the first QLineEdit found in the dialog, after the
                  // current command has been set.
                  dialogo->findChild<QLineEdit*>()->setText(QString::fromLatin1(filtro));
                  return dialogo;
              });
    // The array is local to this function. Each lambda below copies its whole row, so nothing
    // points back into the array once the function has returned.
    const struct
    {
        const char *fichero, *titulo;
        ZCMapCaja* caja;
        ZCGaleriaObjetos::EViewMode modo;
    } galerias[] = {
        {"galeria_arbol", "Galería: árbol", solucion.aplicacion, ZCGaleriaObjetos::ModoArbol},
        {"galeria_lista", "Galería: lista", solucion.aplicacion, ZCGaleriaObjetos::ModoLista},
        {"galeria_iconos", "Galería: iconos", solucion.aplicacion, ZCGaleriaObjetos::ModoIconos},
        {"galeria_datos", "Galería: proyecto de datos", solucion.datos, ZCGaleriaObjetos::ModoArbol},
    };
    for (const auto& g : galerias)
        anade(g.fichero, g.titulo, [g] {
            auto* galeria = new ZCGaleriaObjetos(g.caja, nullptr, g.modo);
            galeria->resize(900, 600);
            return galeria;
        });
    // The same list of types is shown in both forms of the dialog; the flag chooses the form, the
    // file name and the title.
    for (bool desplegable : {false, true})
        anade(desplegable ? "selector_desplegable" : "selector_enumeracion",
              desplegable ? "Elegir de un desplegable" : "Elegir de una lista", [desplegable] {
                  auto* dialogo =
                      new ZCDlgEnumSelect(nullptr, QStringLiteral("Nuevo trigger"),
                                          QStringLiteral("Seleccione el tipo de trigger:"), moTrigger, desplegable);
                  ZCEnumList tipos;
                  for (const char* tipo : {"Alta de ficha", "Baja de ficha", "Modificación de ficha"})
                      tipos.addItem(QString::fromUtf8(tipo), tipos.textos.size());
                  dialogo->SetEnumList(tipos);
                  return dialogo;
              });
    anade("pegar_preguntas", "Resolución de identificadores", [&solucion] {
        // Pairs the kind of an object with its full identifier. The object must exist in the given
        // project, because the result of GetObjeto is used directly.
        const auto total = [](ZCMapCaja* caja, EMITipoMapObjeto kind, const char* id) {
            return ZCIdentificadorTotal(kind, caja->GetObjeto(kind, QLatin1String(id))->GetFullID());
        };
        static ZCUsuariosIds usuarios; // the dialog keeps pointers
        static ZCResolucionIds elegidos;
        const ZCIdentificadorTotal articulos = total(solucion.datos, moTabla, "ARTICULOS");
        // Each table is listed with the objects that use it; here the form ARTICULO uses both. The
        // statics are assigned again on each call, so two dialogs open at once would share them.
        usuarios = {
            {articulos, {total(solucion.aplicacion, moFormulario, "ARTICULO")}},
            {total(solucion.datos, moTabla, "FAMILIAS"), {total(solucion.aplicacion, moFormulario, "ARTICULO")}}};
        // ARTICULOS starts out resolved to itself, while FAMILIAS has no entry yet.
        elegidos = {{articulos, articulos}};
        return CreaDialogoResolverIds(&usuarios, &elegidos, solucion.aplicacion, nullptr);
    });
}
