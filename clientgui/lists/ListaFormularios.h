#pragma once

#include "core/records/ZCTabladir.h"

class ZCClientFicha;
class ZCIdentificadorTotal;
class ZCMapObjeto;
class ZCPVControl;
class ZCPVControlLista;
class ZCProcesadorFichaClient;

// The forms with which a list view adds, modifies and deletes a record: in the main window, or as a dialog where the
// form always is one, the view stands in a dialog, or a transaction is open.

/// False when there is no such record any more, which the user is told.
bool LeeParaFormulario(ZCClientFicha&, zdir);

struct FormularioHecho
{
    enum EResultado { SinCambios, Guardada, Borrada } resultado = SinCambios;
    zdir ficha = 0; ///< the form may have gone on from the one that it was opened on
    bool nueva = false;
    bool otra = false; ///< accepted to go on with another record
};
/// The list hears of records that a form of its own stores on the way to another one.
void AvisaAlPasar(ZCPVControl* formulario, ZCPVControlLista*);

/// Who wants to delete a record finds the keyboard on the button that does so, or reads that it stays.
void VeAEliminar(ZCPVControl* formulario);

/// Shows a record, which is read or new, in a dialog, with the form that is the processor's main object.
FormularioHecho AbreFichaEnDialogo(ZCPVControlLista&, ZCProcesadorFichaClient&, bool paraEliminar = false);

/// For who asks for the form, not for who only clicks on a record.
void DiSinFormulario(const ZCPVControlLista&, const ZCMapObjeto* formulario);

/// Opens the form again for "another one". True when a record was added.
bool AltaEnFormulario(ZCPVControlLista&, const ZCIdentificadorTotal& formulario);
/// Whether the record was modified, or deleted in the form. False when the form stays open in the main window.
bool ModificaEnFormulario(ZCPVControlLista&, const ZCIdentificadorTotal& formulario, zdir ficha);
bool BajaEnFormulario(ZCPVControlLista&, const ZCIdentificadorTotal& formulario, zdir ficha);
