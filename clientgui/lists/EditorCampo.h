#pragma once

#include <qnamespace.h>

#include <functional>

class QEvent;
class QKeyEvent;
class QMenu;
class QObject;
class QWidget;
class ZCClientFicha;
class ZCMapObjeto;
class ZCProcesador;
class ZComboBox;

// The editors of fields in the cells of a view. They work on a record under edit, and write only what somebody has
// changed in them.

/// For a column of a grid, of the kind that it chooses, or for a field. Null when it cannot be edited.
QWidget* CreaEditorCampo(const ZCMapObjeto* objeto, const ZCMapObjeto* campo, ZCProcesador*, QWidget* padre);
/// The first half of a double click may have opened an editor. The other one would mark a word there, where what is
/// typed next is meant for all of the cell. For those that are not made here.
void IgnoraOtraMitadDelClic(QWidget* editor);
/// What a column of a grid says of its editors, computed for the record.
void AjustaEditorCampo(QWidget* editor, const ZCMapObjeto* columna, ZCClientFicha&);
/// The items of a static table, or yes and no.
ZComboBox* CreaComboEditorCampo(const ZCMapObjeto* campo, QWidget* padre);
/// Puts a menu beside the editor, where its kind can have one: this frame is the cell's editor then.
QWidget* ConMenuEditorCampo(QWidget* editor, QMenu*, bool visible, Qt::Alignment lado);
/// The editor itself, without such a frame.
QWidget* SinMarcoEditorCampo(QWidget* editor);
/// Runs at every change that somebody makes.
void AlCambiarEditorCampo(QWidget* editor, QObject* receptor, const std::function<void()>&);
/// Shows the field, unless it still holds what the editor has shown or written last.
void MuestraEnEditorCampo(QWidget* editor, ZCClientFicha&, const ZCMapObjeto* campo);
/// `termina` takes what is half typed, too. Whether the record has changed.
bool EscribeDeEditorCampo(QWidget* editor, ZCClientFicha&, const ZCMapObjeto* campo, bool termina);
/// False for a text that is no value for the field.
bool EsValidoEditorCampo(const QWidget* editor);
/// Nobody goes on with such a text: the editor stays, with the reason beside it.
void RechazaEditorCampo(QWidget* editor);
/// Who takes a key that is pressed in the editor: Qt, which closes it for some, the editor itself, or nobody any more.
enum ETeclaEditor { TeclaParaQt, TeclaParaEditor, TeclaHecha };
ETeclaEditor TeclaEnEditorCampo(QWidget* editor, QKeyEvent*);
/// Another program, a menu or a list that drops down takes the keyboard: people come back.
bool VuelveAlEditorCampo(const QWidget* editor, const QEvent* focoSale);
/// The keyboard leaves the editor. False: it stays open, because people come back or have to mend a value.
bool DejaEditorCampo(QWidget* editor, QEvent* focoSale);
