#pragma once

class QWidget;
class ZCProcesadorLista;

// The commands that ask first: by which field to sort, which records to keep, which field gets which content. False
// when the user leaves the dialog, or the work.

bool PideYFiltra(ZCProcesadorLista&, QWidget* padre);
bool PideYOrdena(ZCProcesadorLista&, QWidget* padre);
/// In all records, or with `conCondicion` in those that meet a formula. Joins a transaction, if one is given.
bool PideYModificaCampo(ZCProcesadorLista&, QWidget* padre, unsigned int transaccion, bool conCondicion);
