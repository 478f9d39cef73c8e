#pragma once

#include <QString>

class QMenu;
class ZCBankFile;
class ZCEditScript;
class ZCIdentificadorPrimario;
class ZCMainWindowDevelop;
class ZCMapCaja;
class ZCMapObjeto;

// The windows in which scripts and other texts are written: one for each file and each event handler.

ZCEditScript* AbreFichero(ZCMainWindowDevelop&, const ZCMapCaja* caja, ZCBankFile*);
/// The file at a path of a bank; a folder is shown in the panel of the bank. Null for that, and after a sentence for
/// what does not exist.
ZCEditScript* AbreScript(ZCMainWindowDevelop&, const QString& senda);
/// That of an event handler or process in JavaScript; null for other objects.
ZCEditScript* AbreScriptDe(ZCMainWindowDevelop&, ZCMapObjeto*);
/// Closes the script windows of a box; null: all.
void CierraScripts(ZCMainWindowDevelop&, const ZCMapCaja*);
/// Commands are for the project of a text in which somebody writes.
void EligeLoDelScript(ZCMainWindowDevelop&, const ZCEditScript*);
/// Another page has come to the front.
void SigueScriptDelante(ZCMainWindowDevelop&);
/// "Buscar", with its keys.
void CreaOrdenesBuscar(ZCMainWindowDevelop&, QMenu*);

/// Scripts are not rewritten by a rename, as a word may mean something else there. Says which of them still have the
/// old name in quotes, and who else is called so.
void AvisaNombreEnScripts(const ZCMapObjeto* renombrado, const ZCIdentificadorPrimario& viejo);
/// The same when a project may have another alias, behind which they name its objects.
void AvisaAliasEnScripts(const ZCMapCaja*, const QString& viejo);
