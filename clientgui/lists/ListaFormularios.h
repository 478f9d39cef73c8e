#pragma once

#include "core/records/ZCTabladir.h"

class ZCIdentificadorTotal;
class ZCPVControlLista;

// The forms with which a list view adds, modifies and deletes a record: in the main window, or as a dialog where the
// form always is one, the view stands in a dialog, or a transaction is open.

/// Opens the form again for "another one". True when a record was added.
bool AltaEnFormulario(ZCPVControlLista&, const ZCIdentificadorTotal& formulario);
/// Whether the record was modified, or deleted in the form. False when the form stays open in the main window.
bool ModificaEnFormulario(ZCPVControlLista&, const ZCIdentificadorTotal& formulario, zdir ficha);
bool BajaEnFormulario(ZCPVControlLista&, const ZCIdentificadorTotal& formulario, zdir ficha);
