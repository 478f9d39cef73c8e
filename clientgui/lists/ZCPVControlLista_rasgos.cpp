/*
 * Reads from the object of a list view the properties that such views have in common: toolbar,
 * timer, context menu and the forms for adding, changing and deleting. Each kind of object has its
 * own property numbers, so the table filas gives the numbers for a kind and GetRasgos reads the
 * values with them. A new kind needs a row there.
 */
#include "clientgui/lists/ZCPVControlLista.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "core/kinds/AlternadorLista.h"
#include "core/kinds/Arbol.h"
#include "core/kinds/BlocFormularios.h"
#include "core/kinds/Casillero.h"
#include "core/kinds/ComboBox.h"
#include "core/kinds/CoverFlow.h"
#include "core/kinds/ListView.h"
#include "core/kinds/MultiVista.h"
#include "core/kinds/Multipanel.h"
#include "core/kinds/PVCListaQML.h"
#include "core/kinds/Rejilla.h"
#include "core/kinds/TitanGrid.h"

// What the objects of list views say alike.

namespace {

/// The numbers of the properties that say it; -1 for none.
const struct
{
    // Rows are filled by position, so this order must match them. A row may stop early and the
    // rest stays -1: moMultiVista gives three values and has no timer, menu or forms. moArbol
    // writes its -1 for the timer because the menu comes after it.
    EMITipoMapObjeto kind;
    int toolbar, posicionToolbar;
    int timer = -1;
    int tipoMenu = -1, menu = -1;
    int alta = -1, modificacion = -1, baja = -1;
} filas[] = {
    {moArbol, Arbol_Toolbar, Arbol_PosicionToolbar, -1, Arbol_TipoMenuContexto, Arbol_MenuContexto,
     Arbol_FormularioAlta, Arbol_FormularioModificacion, Arbol_FormularioBaja},
    {moCasillero, Casillero_Toolbar, Casillero_PosicionToolbar, Casillero_TimerMilisegundos, Casillero_TipoMenuContexto,
     Casillero_MenuContexto, Casillero_FormularioAlta, Casillero_FormularioModificacion, Casillero_FormularioBaja},
    {moComboBox, ComboBox_Toolbar, ComboBox_PosicionToolbar, ComboBox_TimerMilisegundos, ComboBox_TipoMenuContexto,
     ComboBox_MenuContexto, ComboBox_FormularioAlta, ComboBox_FormularioModificacion, ComboBox_FormularioBaja},
    {moCoverFlow, CoverFlow_Toolbar, CoverFlow_PosicionToolbar, CoverFlow_TimerMilisegundos, CoverFlow_TipoMenuContexto,
     CoverFlow_MenuContexto, CoverFlow_FormularioAlta, CoverFlow_FormularioModificacion, CoverFlow_FormularioBaja},
    {moListView, ListView_Toolbar, ListView_PosicionToolbar, ListView_TimerMilisegundos, ListView_TipoMenuContexto,
     ListView_MenuContexto, ListView_FormularioAlta, ListView_FormularioModificacion, ListView_FormularioBaja},
    {moPVCListaQML, PVCListaQML_Toolbar, PVCListaQML_PosicionToolbar, PVCListaQML_TimerMilisegundos,
     PVCListaQML_TipoMenuContexto, PVCListaQML_MenuContexto, PVCListaQML_FormularioAlta,
     PVCListaQML_FormularioModificacion, PVCListaQML_FormularioBaja},
    {moRejilla, Rejilla_Toolbar, Rejilla_PosicionToolbar, Rejilla_TimerMilisegundos, Rejilla_TipoMenuContexto,
     Rejilla_MenuContexto, Rejilla_FormularioAlta, Rejilla_FormularioModificacion, Rejilla_FormularioBaja},
    {moTitanGrid, TitanGrid_Toolbar, TitanGrid_PosicionToolbar, TitanGrid_TimerMilisegundos, TitanGrid_TipoMenuContexto,
     TitanGrid_MenuContexto, TitanGrid_FormularioAlta, TitanGrid_FormularioModificacion, TitanGrid_FormularioBaja},
    {moBlocFormularios, BlocFormularios_Toolbar, BlocFormularios_PosicionToolbar},
    {moMultiVista, MultiVista_Toolbar, MultiVista_PosicionToolbar},
    {moMultipanel, Multipanel_Toolbar, Multipanel_PosicionToolbar},
    {moAlternadorLista, AlternadorLista_Toolbar, AlternadorLista_PosicionToolbar, AlternadorLista_TimerMilisegundos}};

} // namespace

RasgosVista ZCPVControlLista::GetRasgos() const
{
    // Needs a processor; there is no check for null.
    const ZCMapObjeto* objeto = m_procesador->m_pMOMain;
    RasgosVista rasgos;
    for (const auto& fila : filas) {
        // Each kind has one row at most, so the order of the rows does not matter.
        if (fila.kind != objeto->GetTipo())
            continue;
        rasgos.toolbar = objeto->Propiedad<ZCIdentificadorRef>(fila.toolbar);
        rasgos.posicionToolbar = EMIPosicionGeneric(objeto->Propiedad<qint8>(fila.posicionToolbar));
        if (fila.timer >= 0)
            rasgos.timer = int(objeto->Propiedad<unsigned int>(fila.timer));
        // The menu's number answers for its type and the three forms too, so a row that gives a
        // menu must give them all. For moAlternadorLista the toolbar and the timer are read and
        // the work ends here.
        if (fila.menu < 0)
            continue;
        rasgos.tipoMenu = EMITipoDeMenupopupGeneric(objeto->Propiedad<qint8>(fila.tipoMenu));
        rasgos.menu = objeto->Propiedad<ZCIdentificadorRef>(fila.menu);
        rasgos.formularioAlta = objeto->Propiedad<ZCIdentificadorTotal>(fila.alta);
        rasgos.formularioModificacion = objeto->Propiedad<ZCIdentificadorTotal>(fila.modificacion);
        rasgos.formularioBaja = objeto->Propiedad<ZCIdentificadorTotal>(fila.baja);
    }
    // For a kind without a row these are the values with which RasgosVista is created.
    return rasgos;
}
