#pragma once

#include <QByteArray>
#include <QStringList>

class ZCIdentificadorPrimario;
class ZCMapCaja;
class ZCMapObjeto;

/// The file of a process, and how that of a handler is called; with the project in place of its macro.
QString GetSendaScript(const ZCMapObjeto*);
/// Any path of a file bank that an object names, such as that of a page.
QString SendaSinMacro(const ZCMapObjeto*, QString senda);
/// The script that a process or handler runs, with what it includes. `senda` is that of a process's file.
QString TextoDelScript(const ZCMapObjeto*, const QString& senda);
/// Why it cannot be read, and where: file and line; or the file that it lacks. Empty when all is well.
QString GetErrorScript(const ZCMapObjeto*);

// Names: nothing in a script follows when something is renamed or goes.

/// The files and handlers of all loaded boxes in which any of this stands, with quotation marks of either kind or
/// "(CurrentProject)" for their own box, and the main objects with a formula that is such a script.
QStringList GetScriptsQueDicen(QStringList textos);
/// All that scripts say for an object by an identifier that it has or had: a main object behind its project, a variable
/// and what a table has by itself, a field also on a path, and the plural links called after table and index.
QStringList GetNombresEnScripts(const ZCMapObjeto*, const ZCIdentificadorPrimario& id);
/// Who else may be meant there: for a main object the kinds, else the main objects that have something of this name.
QStringList GetOtrosConNombre(const ZCMapObjeto*, const ZCIdentificadorPrimario& id);

// Includes: lines count from 0 in a text as it is written, and from 1 in what it is resolved to.

bool EsInclude(const QString& linea);
/// The file that a line includes; empty for any other line.
QString GetSendaInclude(const QString& linea);
/// A text while it is written, with what it includes. Here and below `caja` is what "(CurrentProject)" stands for.
QByteArray ResuelveIncludes(const QByteArray& texto, const ZCMapCaja* caja);
/// The line that has become this one; that of an include for all that it has brought.
int LineaSinResolver(const QByteArray& texto, int lineaResuelta, const ZCMapCaja* caja);
/// How many lines come before this one when includes are resolved.
int LineasAntes(const QByteArray& texto, int linea, const ZCMapCaja* caja);
/// For people: the file and line from which a line of a resolved file comes.
QString LugarIncluido(QString senda, int lineaResuelta, const ZCMapCaja* caja);
