/*
 * Gets the text that a process or handler runs, explains where it cannot be parsed, and finds
 * where identifiers stand in scripts. A handler carries its text itself while a process names a
 * file, and both are resolved with their includes before `CompruebaSintaxis` reads them. Its error
 * line therefore counts in the resolved text, and `LineaSinResolver` and `LineasAntes` lead it
 * back, one include deeper at each step of `LugarIncluido`. For names, `GetNombresEnScripts`
 * builds quoted texts of the form that `GetScriptsQueDicen` can look for.
 */
#include "core/script/ScriptDeObjeto.h"

#include "core/kinds/Comun.h"
#include "core/kinds/EventoSlot.h"
#include "core/kinds/Historico.h"
#include "core/kinds/TablaEstatica.h"
#include "core/model/ZCBankFile.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCFoundInFile.h"
#include "core/model/ZCMapCaja.h"
#include "core/script/SintaxisScript.h"
#include "core/store/ScriptEntero.h"
#include "core/store/ZCMapEstibador.h"

#include <QCoreApplication>
#include <QVector>

#include <algorithm>

QString GetSendaScript(const ZCMapObjeto* objeto)
{
    QString senda;
    GetPathFileScript(objeto, senda);
    return SendaSinMacro(objeto, senda);
}

QString SendaSinMacro(const ZCMapObjeto* objeto, QString senda)
{
    if (const ZCMapCaja* caja = objeto->GetCaja())
        caja->ResolverMacrosJavaScript_Path(senda);
    return senda;
}

QString TextoDelScript(const ZCMapObjeto* objeto, const QString& senda)
{
    QByteArray texto;
    // A handler's text comes from the object, so `senda` plays no part in this branch.
    if (objeto->GetTipo() == moEventoSlot)
        texto = GetEstibador()->ResolverIncludesFileScript(GetFileScriptEventoSlot(objeto).toUtf8(), objeto->GetCaja());
    else
        GetEstibador()->GetFileScriptConIncludesResueltos(senda, texto);
    return QString::fromUtf8(texto);
}

QString GetErrorScript(const ZCMapObjeto* objeto)
{
    const QString senda = GetSendaScript(objeto);
    // A process's file is wrapped in an include line of its own, so one search finds both a
    // missing main file and a missing file further in.
    const QString falta =
        GetIncludeQueFalta(objeto->GetTipo() == moEventoSlot ? GetFileScriptEventoSlot(objeto).toUtf8()
                                                             : QStringLiteral("#include \"%1\"").arg(senda).toUtf8(),
                           objeto->GetCaja());
    if (!falta.isEmpty())
        return QCoreApplication::translate("ZCMapObjeto", "No existe el fichero del script: %1").arg(falta);
    const SintaxisScript sintaxis = CompruebaSintaxis(TextoDelScript(objeto, senda));
    if (sintaxis.estado == SintaxisScript::correcto)
        return QString();
    QString lugar;
    if (objeto->GetTipo() == moEventoSlot) {
        const QByteArray texto = GetFileScriptEventoSlot(objeto).toUtf8();
        const ZCMapCaja* caja = objeto->GetCaja();
        // The engine's line counts from 1 in the resolved text; `linea` counts from 0 in the
        // handler as written, hence the + 1 when it is shown. If that line is an include, the
        // error lies in the included file, and the lines resolved before it are subtracted first.
        const int linea = LineaSinResolver(texto, sintaxis.linea, caja);
        const QString dentro = GetSendaInclude(QString::fromUtf8(texto.split('\n').value(linea)));
        lugar = dentro.isEmpty() ? QCoreApplication::translate("ZCMapObjeto", "%1, línea %2").arg(senda).arg(linea + 1)
                                 : LugarIncluido(dentro, sintaxis.linea - LineasAntes(texto, linea, caja), caja);
    } else {
        lugar = LugarIncluido(senda, sintaxis.linea, objeto->GetCaja());
    }
    return lugar + QLatin1String(": ") + sintaxis.motivo;
}

// Names

/// In handlers and in formulas that are scripts.
static void BuscaEnObjetos(const ZCContenedorMapObjetos* contenedor, const QStringList& textos, QStringList& scripts)
{
    const auto dice = [&textos](const QString& script) {
        return std::any_of(textos.begin(), textos.end(), [&](const QString& texto) { return script.contains(texto); });
    };
    for (const EMITipoMapObjeto kind : contenedor->GetTiposSubcajas())
        for (const ZCMapObjeto* objeto : *contenedor->GetSubcaja(kind)) {
            if (kind == moEventoSlot && dice(GetFileScriptEventoSlot(objeto)))
                scripts.append(GetSendaScript(objeto));
            for (int i = 0; i < objeto->GetNumeroPropiedades(); ++i) {
                const EMITipoDeDato tipo = objeto->GetTipoDeDatoPropiedad(i);
                const QString formula = tipo == tdFormula     ? objeto->Propiedad<ZCFormula>(i).GetTexto()
                                        : tipo == tdParametro ? objeto->Propiedad<QString>(i)
                                                              : QString();
                // Only formulas written in JavaScript count. The main object is reported, not the
                // inner one that has the property.
                if (ZCFormula::EsJavaScript(formula) && dice(formula))
                    scripts.append(objeto->GetObjetoPrincipal()->GetIdRefForJavaScript());
            }
            BuscaEnObjetos(objeto, textos, scripts);
        }
}

QStringList GetScriptsQueDicen(QStringList textos)
{
    // The inner copy is what gets changed, so the double-quoted originals stay in the list beside
    // their single-quoted forms.
    textos += QStringList(textos).replaceInStrings(QStringLiteral("\""), QStringLiteral("'"));
    QStringList scripts;
    for (const ZCMapCaja* caja : GetEstibador()->GetCajasDatos() + GetEstibador()->GetCajasAplicacion()) {
        // Made anew for each box, as the macro stands for another project in each: in box Alfa,
        // `"Alfa/Uno"` is also sought as `"(CurrentProject)/Uno"`.
        QStringList suyos = textos;
        suyos += QStringList(textos).replaceInStrings(QStringLiteral("\"%1/").arg(caja->GetIdentificador()),
                                                      QStringLiteral("\"(CurrentProject)/"));
        // Texts that do not name this box come back unchanged from the replacement and would be
        // searched twice.
        suyos.removeDuplicates();
        for (const QString& texto : qAsConst(suyos)) {
            QList<ZCFoundInFile*> hallados;
            caja->GetBank().BuscarEnContenidoFiles(texto, hallados, Qt::CaseSensitive);
            for (const ZCFoundInFile* hallado : qAsConst(hallados))
                scripts.append(GetEstibador()->ObtenerPathLegibleFileScript(hallado->ruta));
            // The search allocates its hits and leaves them to the caller.
            qDeleteAll(hallados);
        }
        BuscaEnObjetos(caja, suyos, scripts);
    }
    scripts.removeDuplicates();
    return scripts;
}

QStringList GetNombresEnScripts(const ZCMapObjeto* objeto, const ZCIdentificadorPrimario& id)
{
    const ZCMapObjeto* padre = objeto->GetObjetoPadre();
    const EMITipoMapObjeto kind = objeto->GetTipo();
    const auto plural = [](const ZCIdentificadorPrimario& tabla, const ZCIdentificadorPrimario& indice) {
        return QStringLiteral("\"%1\"").arg(ComponerIDHistorico(tabla, indice).GetTexto());
    };
    QStringList nombres;
    if (!padre) {
        // Scripts may put either the alias or the identifier of the box before the slash.
        for (const QString& caja : {objeto->GetCaja()->GetAlias(), objeto->GetCaja()->GetIdentificador()})
            nombres.append(QStringLiteral("\"%1/%2\"").arg(caja, id.GetTexto()));
        for (const ZCMapObjeto* indice : GetSubObjetos(objeto, moIndice))
            nombres.append(plural(id, indice->GetIdentificador()));
    } else if (padre->GetTipo() == moTabla || kind == moVariable) {
        nombres.append(QStringLiteral("\"%1\"").arg(id.GetTexto()));
        if (kind == moIndice)
            nombres.append(plural(padre->GetIdentificador(), id));
        // The id may end, begin or stand within a path: for B these find `"A.B"`, `"B.C"` and
        // `"A.B.C"`. The dots and quotes keep it from matching part of a longer name, as in
        // `"AB.C"`.
        if (kind == moCampo) // on a path through links
            for (const char* tramo : {".%1\"", "\"%1.", ".%1."})
                nombres.append(QString::fromLatin1(tramo).arg(id.GetTexto()));
    }
    return nombres;
}

QStringList GetOtrosConNombre(const ZCMapObjeto* objeto, const ZCIdentificadorPrimario& id)
{
    QStringList otros;
    const auto esOtro = [&](const ZCContenedorMapObjetos* contenedor, EMITipoMapObjeto kind) {
        // `objeto` may already bear this id, and must not count as its own rival.
        const ZCMapObjeto* hallado = contenedor->GetObjeto(kind, id);
        return hallado && hallado != objeto;
    };
    if (!objeto->GetObjetoPadre()) {
        for (const EMITipoMapObjeto kind : objeto->GetCaja()->GetTiposSubcajas())
            if (esOtro(objeto->GetCaja(), kind)) {
                // The name is written straight into the new last element.
                otros.append(QString());
                ZCMapObjeto::GetMapInfoNombreSingular(kind, otros.last());
            }
        return otros;
    }
    // Scripts give these names without their main object, so bearers in all loaded boxes matter. A
    // static table is judged by its fixed name field alone.
    for (const ZCMapCaja* caja : GetEstibador()->GetCajasDatos() + GetEstibador()->GetCajasAplicacion())
        for (const EMITipoMapObjeto kind : caja->GetTiposSubcajas())
            for (const ZCMapObjeto* principal : *caja->GetSubcaja(kind))
                if (kind == moTablaEstatica ? id == GetIdentificadorCampoNombreTablaEstatica()
                                            : esOtro(principal, moCampo) || esOtro(principal, moVariable) ||
                                                  esOtro(principal, moIndice) || esOtro(principal, moHistorico))
                    otros.append(principal->GetIdentificador().GetTexto());
    otros.removeDuplicates();
    return otros;
}

// Includes

/// Where the path's quote would stand; -1 for any other line.
static int DetrasDeInclude(const QString& linea)
{
    static const QLatin1String directiva("#include");
    int i = 0;
    while (i < linea.size() && linea.at(i) == QLatin1Char(' '))
        ++i;
    // Only spaces may come before the directive; a tab makes it an ordinary line. For `  #include
    // "a"` the result is 2 + 8 = 10.
    return linea.midRef(i).startsWith(directiva) ? i + directiva.size() : -1;
}

bool EsInclude(const QString& linea) { return DetrasDeInclude(linea) >= 0; }

QString GetSendaInclude(const QString& texto)
{
    int i = DetrasDeInclude(texto);
    // A result of -1 skips this loop and is turned away below.
    while (i >= 0 && i < texto.size() && texto.at(i) == QLatin1Char(' '))
        ++i;
    if (i < 0 || i >= texto.size() || texto.at(i) != QLatin1Char('"'))
        return {};
    const int final = texto.indexOf(QLatin1Char('"'), i + 1);
    // Without a closing quote the rest of the line is the path, trimmed of a trailing space or
    // carriage return.
    return final < 0 ? texto.mid(i + 1).trimmed() : texto.mid(i + 1, final - i - 1);
}

QByteArray ResuelveIncludes(const QByteArray& texto, const ZCMapCaja* caja)
{
    QList<QByteArray> lineas = texto.split('\n');
    for (QByteArray& linea : lineas)
        if (caja && EsInclude(QString::fromUtf8(linea)))
            if (const QByteArray suya = caja->ResolverMacrosJavaScript_Text(linea); !suya.isEmpty())
                linea = suya;
    return GetEstibador()->ResolverIncludesFileScript_ModoEdicion(lineas.join('\n'));
}

int LineaSinResolver(const QByteArray& texto, int lineaResuelta, const ZCMapCaja* caja)
{
    QVector<int> finales;
    for (int i = texto.indexOf('\n'); i >= 0; i = texto.indexOf('\n', i + 1))
        finales.append(i + 1);
    // The beginning of the text becomes the beginning of the result.
    const auto linea = std::partition_point(finales.cbegin(), finales.cend(), [&](int final) {
        return ResuelveIncludes(texto.left(final), caja).count('\n') < lineaResuelta;
    });
    return int(linea - finales.cbegin());
}

int LineasAntes(const QByteArray& texto, int linea, const ZCMapCaja* caja)
{
    int inicio = 0;
    for (int i = 0; i < linea; ++i)
        inicio = texto.indexOf('\n', inicio) + 1;
    return ResuelveIncludes(texto.left(inicio), caja).count('\n');
}

QString LugarIncluido(QString senda, int linea, const ZCMapCaja* caja)
{
    constexpr int Hondo = 50; // files that include each other are resolved once
    for (int i = 0; i < Hondo; ++i) {
        // The path is still written from the point of view of the file that includes it, so the
        // macro is resolved with that file's box before `caja` changes to the box of the file
        // found.
        if (caja)
            caja->ResolverMacrosJavaScript_Path(senda);
        ZCMapCaja* suCaja = nullptr;
        const ZCBankItem* item = GetEstibador()->GetFileScript(senda, &suCaja);
        if (!item || item->EsCarpeta())
            break;
        caja = suCaja;
        const QByteArray texto = static_cast<const ZCBankFile*>(item)->GetContenido();
        const int suya = LineaSinResolver(texto, linea, caja);
        const QString dentro = GetSendaInclude(QString::fromUtf8(texto.split('\n').value(suya)));
        if (dentro.isEmpty())
            return QCoreApplication::translate("ZCMapObjeto", "%1, línea %2").arg(senda).arg(suya + 1);
        linea -= LineasAntes(texto, suya, caja);
        senda = dentro;
    }
    // Reached when the path leads to no file, or to a folder, or when the depth runs out: the path
    // alone, without a line.
    return senda;
}
