/*
 * Makes the loaded boxes follow a script file or folder whose path has changed, and lists what
 * names such a path. One walker does both: it goes through the bank and the objects of a box, and
 * compares script properties and the `#include` lines of files and formulas with the old path.
 * Renaming walks a box once without writing, locks it only if something names the path, and then
 * walks it again to write. Listing makes just the first walk, with the same path as old and new.
 */
#include "core/store/RenombraScript.h"

#include "core/kinds/EventoSlot.h"
#include "core/model/TextoBanco.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCIdentificadorTotal.h"
#include "core/model/ZCMapCaja.h"
#include "core/store/ZCMapEstibador.h"

#include <QRegularExpression>

namespace {

/// Goes through a box. It changes nothing until `escribe` is set, and then lists what it has changed.
class SeguidorScript
{
public:
    SeguidorScript(ZCMapCaja& caja, const QString& vieja, const QString& nueva)
        : m_caja(caja), m_vieja(vieja), m_nueva(nueva)
    {
    }

    // True when something in the box names the path, on either walk. The result for the bank is
    // kept in a variable first, so that a hit there does not keep the objects from being visited.
    bool Recorre(bool escribe)
    {
        m_escribe = escribe;
        const bool enBanco = Banco(&m_caja.GetBank());
        return Objetos(m_caja) || enBanco;
    }

    // Filled only on the walk that writes, whereas `quienes` grows on both.
    QList<ZCMapObjeto*> cambiados;
    QStringList quienes; ///< name it, or have named it

private:
    // Changes `senda` only when it returns true. With "k7/lib" renamed to "k7/util", "k7/lib/a.js"
    // becomes "k7/util/a.js", but "k7/library.js" stays, because after the old path the text must
    // end or go on with a slash.
    bool Senda(QString& senda) const
    {
        QString entera = senda;
        // The comparison needs the path with its macros resolved. One that was written with a
        // macro gets it back after the change, so that the script keeps its style.
        const bool conMacro = m_caja.ResolverMacrosJavaScript_Path(entera);
        if (entera != m_vieja && !entera.startsWith(m_vieja + QLatin1Char('/')))
            return false;
        entera.replace(0, m_vieja.size(), m_nueva);
        if (conMacro)
            m_caja.PonerMacrosJavaScript_Path(entera);
        senda = entera;
        return true;
    }

    bool Includes(QString& texto) const
    {
        // Only spaces may stand before the directive on its line, so one behind a comment sign or
        // other code is not touched. The multiline option lets the caret match at each line and
        // not just at the start of the text.
        static const QRegularExpression directiva(QStringLiteral("^ *#include\\s*\"([^\"]*)\""),
                                                  QRegularExpression::MultilineOption);
        bool cambia = false;
        QRegularExpressionMatch hallada;
        // Stepping one character past the start of a match is enough: the pattern needs the start
        // of a line, so the same directive is not found again, even if its path has grown or
        // shrunk.
        for (int desde = 0; (desde = texto.indexOf(directiva, desde, &hallada)) >= 0; ++desde) {
            QString senda = hallada.captured(1);
            if (!Senda(senda))
                continue;
            texto.replace(hallada.capturedStart(1), hallada.capturedLength(1), senda);
            cambia = true;
        }
        return cambia;
    }

    // A formula in another language yields an empty text here, has no directive and is left alone.
    bool Formula(ZCFormula& formula) const
    {
        QString cuerpo = formula.AnalizaTipoLenguaje() ? formula.GetFormulaJavaScript() : QString();
        if (!Includes(cuerpo))
            return false;
        formula.SetFormulaJavaScript(cuerpo);
        return true;
    }

    bool Banco(ZCBankDir* carpeta)
    {
        bool nombra = false;
        for (ZCBankItem* item : carpeta->GetItems()) {
            if (item->EsCarpeta()) {
                nombra |= Banco(static_cast<ZCBankDir*>(item));
                continue;
            }
            auto* fichero = static_cast<ZCBankFile*>(item);
            QByteArray utf8;
            // The search for the bare word comes first and spares most work: files without it are
            // not read as text. One that cannot be read is passed over.
            if (!fichero->ContienesElTexto(QStringLiteral("#include")) || !LeeTexto(*fichero, utf8))
                continue;
            QString texto = QString::fromUtf8(utf8);
            if (!Includes(texto))
                continue;
            nombra = true;
            quienes += GetEstibador()->ObtenerPathLegibleFileScript(fichero->GetFullPath());
            if (m_escribe)
                CambiaTexto(*fichero, texto.toUtf8());
        }
        return nombra;
    }

    bool Objetos(const ZCContenedorMapObjetos& contenedor)
    {
        bool nombra = false;
        for (EMITipoMapObjeto kind : contenedor.GetTiposSubcajas()) {
            const ZCSubcaja* subcaja = contenedor.GetSubcaja(kind);
            // A missing sub-box counts as an empty one. The conditional yields a copy, so the loop
            // does not run over the container's own list while properties are set.
            for (ZCMapObjeto* objeto : subcaja ? *subcaja : ZCSubcaja()) {
                if (Objeto(objeto)) {
                    nombra = true;
                    // People are told the principal object, not the inner part that holds the
                    // path; several parts can therefore give the same name.
                    const ZCMapObjeto* principal = objeto->GetObjetoPrincipal();
                    quienes += ZCIdentificadorTotal(principal->GetTipo(), principal->GetFullID())
                                   .ObtenerIDLegibleConTipoObjeto();
                    if (m_escribe)
                        cambiados.append(objeto);
                }
                // Children are visited whether or not their owner names the path.
                nombra |= Objetos(*objeto);
            }
        }
        return nombra;
    }

    // True on both walks, so a walk that does not write reports just what the writing one would
    // change.
    template<class T>
    bool Pon(ZCMapObjeto* objeto, int i, const T& valor) const
    {
        if (m_escribe)
            objeto->SetDataPropiedad(i, valor);
        return true;
    }

    bool Objeto(ZCMapObjeto* objeto) const
    {
        bool nombra = false;
        // An event slot has its script read through a function of its own. Its properties are gone
        // through afterwards like those of other objects.
        if (objeto->GetTipo() == moEventoSlot) {
            QString script = GetFileScriptEventoSlot(objeto);
            nombra = Includes(script) && Pon(objeto, EventoSlot_Script, script);
        }
        for (int i = 0; i < objeto->GetNumeroPropiedades(); ++i)
            nombra |= Propiedad(objeto, i);
        return nombra;
    }

    // Each case takes the value out, changes the copy and puts it back whole, and only when
    // something in it matched. Kinds of data that can hold neither a script path nor a formula
    // fall to the default.
    bool Propiedad(ZCMapObjeto* objeto, int i) const
    {
        EMITipoDeDato tipo = objeto->GetTipoDeDatoPropiedad(i);
        switch (tipo) {
        case tdScript: {
            QString senda = objeto->Propiedad<QString>(i);
            return Senda(senda) && Pon(objeto, i, senda);
        }
        case tdParametro: {
            QString texto = objeto->Propiedad<QString>(i);
            if (texto.isEmpty())
                return false;
            // What a parameter holds depends on the object, so its kind is resolved first. The
            // text is then treated as a formula or as a path, and left alone for other kinds.
            tipo = objeto->ResuelveTipoDeDatoPropiedad(i);
            ZCFormula formula(tipo == tdFormula ? texto : QString());
            return tipo == tdFormula ? Formula(formula) && Pon(objeto, i, formula.GetTexto())
                                     : tipo == tdScript && Senda(texto) && Pon(objeto, i, texto);
        }
        case tdFormula: {
            auto formula = objeto->Propiedad<ZCFormula>(i);
            return Formula(formula) && Pon(objeto, i, formula);
        }
        case tdListaFormulas: {
            auto formulas = objeto->Propiedad<QList<ZCFormula>>(i);
            bool cambia = false;
            // The call stands to the right of `|=` and so is made for each formula; with `||` the
            // ones after the first hit would keep the old path.
            for (ZCFormula& formula : formulas)
                cambia |= Formula(formula);
            return cambia && Pon(objeto, i, formulas);
        }
        case tdListaCampoFormula: {
            auto pares = objeto->Propiedad<ZCListaCampoFormula>(i);
            bool cambia = false;
            for (auto& par : pares)
                cambia |= Formula(par.second);
            return cambia && Pon(objeto, i, pares);
        }
        default: return false;
        }
    }

    ZCMapCaja& m_caja;
    const QString m_vieja;
    const QString m_nueva;
    bool m_escribe = false;
};

} // namespace

// A box that is locked already needs nothing. Otherwise locking is tried until it succeeds, or
// until `espera` is missing or answers false.
static bool BloqueaAlRenombrar(ZCMapCaja* caja, const std::function<bool(const ZCMapCaja*)>& espera)
{
    bool releida = false;
    while (!caja->EstaBloqueada() && !GetEstibador()->BloquearDePaso(caja, false, releida))
        if (!espera || !espera(caja))
            return false;
    return true;
}

QList<ZCMapObjeto*> RenombraSendaScript(const QString& vieja, const QString& nueva,
                                        const std::function<bool(const ZCMapCaja*)>& espera)
{
    QList<ZCMapObjeto*> cambiados;
    // The first part of a script path is the identifier of its box.
    ZCMapCaja* const suya = GetEstibador()->GetCaja(nueva.section(QLatin1Char('/'), 0, 0));
    if (suya)
        GetEstibador()->PonAlDia(suya->GetSitio());
    QList<ZCMapCaja*> juntas{suya};
    const QList<ZCMapCaja*> deDatos = GetEstibador()->GetCajasDatos();
    for (ZCMapCaja* caja : deDatos + GetEstibador()->GetCajasAplicacion()) {
        SeguidorScript seguidor(*caja, vieja, nueva);
        // A box that does not name the old path is neither locked nor changed.
        if (!seguidor.Recorre(false))
            continue;
        if (!BloqueaAlRenombrar(caja, espera)) {
            GetEstibador()->SendMensajeErrorBloqueoCaja(caja,
                                                        ZCMapEstibador::tr("Sigue nombrando %1, que ahora es %2.")
                                                            .arg(GetEstibador()->ObtenerPathLegibleFileScript(vieja),
                                                                 GetEstibador()->ObtenerPathLegibleFileScript(nueva)));
            // Giving up on one box does not end the work: those after it are still changed.
            continue;
        }
        // Walks the box afresh instead of using what the first walk saw, so the objects gathered
        // are those present once the lock is held.
        seguidor.Recorre(true);
        cambiados += seguidor.cambiados;
        juntas += caja;
    }
    GetEstibador()->AnotaCambiadas(juntas);
    return cambiados;
}

QStringList GetQuienNombraElScript(const QString& senda)
{
    QStringList quienes;
    const QList<ZCMapCaja*> deDatos = GetEstibador()->GetCajasDatos();
    for (ZCMapCaja* caja : deDatos + GetEstibador()->GetCajasAplicacion()) {
        // Old and new path are the same here, as only the matching is wanted.
        SeguidorScript seguidor(*caja, senda, senda);
        seguidor.Recorre(false);
        quienes += seguidor.quienes;
    }
    quienes.removeDuplicates();
    return quienes;
}
