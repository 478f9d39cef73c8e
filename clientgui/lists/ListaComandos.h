#pragma once

class QWidget;
class ZCProcesadorLista;

// The commands that ask first: by which field to sort, which records to keep, which field gets which content. False
// when the user leaves the dialog, or the work.

/// Throws the error of a formula that fails.
bool PideYFiltra(ZCProcesadorLista&, QWidget* padre);
bool PideYOrdena(ZCProcesadorLista&, QWidget* padre);
/// In all records, or with `conCondicion` in those that meet a formula, which are all that stay in the list. Joins the
/// transaction of the processor, if there is one. Throws the error of a formula that fails.
bool PideYModificaCampo(ZCProcesadorLista&, QWidget* padre, bool conCondicion);
