/*
 * Replaces the include directives at the head of a script by the contents of the bank files they
 * name, and those files' own includes in turn. One Includes object serves one resolution and
 * carries the chain of open files and the first path not found. Results for whole files are cached
 * by path; OlvidaScripts empties that cache and raises a generation number, which keeps a result
 * begun earlier from being stored afterwards.
 */
#include "core/store/ZCMapEstibador.h"

#include "core/formula/ZCCalculador.h"
#include "core/store/ScriptEntero.h"

#include <algorithm>

// Includes of scripts. What they bring lies in a cache; the files of the banks are never rewritten.

namespace {

constexpr int maximoResultado = 64 * 1024 * 1024;
const QByteArray directiva = QByteArrayLiteral("#include");

// A file is left out only while it is itself being resolved, which ends circles: if A includes B
// and B includes A, the inner A brings nothing. Two separate includes of one file bring it twice.
class Includes
{
public:
    /// With `ejecuta` each text first has its macro resolved by the box that holds it.
    explicit Includes(bool ejecuta, const BuscaCaja& cajas = {}) : m_ejecuta(ejecuta), m_cajas(cajas) {}

    QByteArray Resuelve(QByteArray texto, const ZCMapCaja* caja)
    {
        if (m_ejecuta && caja) {
            // An empty answer leaves the text as it was instead of wiping the script.
            const QByteArray sinMacros = caja->ResolverMacrosJavaScript_Text(texto);
            if (!sinMacros.isEmpty())
                texto = sinMacros;
        }
        QByteArray resultado;
        int i = 0;
        // The comma runs Adelanta before each test, so blanks and comments between directives are
        // kept. The first other text ends the loop, and a directive further down is copied as
        // plain text.
        while (Adelanta(texto, i, resultado), Empieza(texto, i, directiva)) {
            i += directiva.size();
            int comilla = i;
            while (comilla < texto.size() && (texto.at(comilla) == ' ' || texto.at(comilla) == '\n'))
                ++comilla;
            // Without an opening or closing quote this is -1 and the directive's line is dropped
            // with nothing put in its place.
            const int final = comilla < texto.size() && texto.at(comilla) == '"' ? texto.indexOf('"', comilla + 1) : -1;
            if (final >= 0) {
                QString senda = QString::fromUtf8(texto.mid(comilla + 1, final - comilla - 1));
                if (caja)
                    caja->ResolverMacrosJavaScript_Path(senda);
                Incluye(senda, resultado);
                // Continues from the closing quote, which may stand on a later line than the
                // directive; what follows it on that line is dropped.
                i = final;
            }
            i = FinDeLinea(texto, i);
        }
        Anade(resultado, texto.mid(i));
        return resultado;
    }

    QByteArray Resuelve(const ZCBankFile* fichero, const ZCMapCaja* caja)
    {
        m_enCurso.append(fichero);
        const QByteArray resultado = Resuelve(fichero->GetContenido(), caja);
        m_enCurso.removeLast();
        return resultado;
    }

    QString falta; ///< the first file that is not there

private:
    /// A file of a bank, or the scripts of one of its folders. Nothing for one that is being resolved.
    void Incluye(const QString& senda, QByteArray& resultado)
    {
        // "Caja/js/a.js" splits into the box "Caja" and the path "js/a.js". With no slash, or one
        // at the start, there is no box and the path counts as missing.
        const int barra = senda.indexOf(QLatin1Char('/'));
        const QString id = senda.left(barra);
        const ZCMapCaja* caja = barra <= 0 ? nullptr : m_cajas ? m_cajas(id) : GetEstibador()->GetCaja(id);
        const ZCBankItem* item = caja ? caja->GetBank().GetItemFromPath(senda.mid(barra + 1)) : nullptr;
        if (!item) {
            if (falta.isEmpty())
                falta = senda;
            return;
        }
        if (!item->EsCarpeta()) {
            IncluyeFichero(static_cast<const ZCBankFile*>(item), caja, resultado);
            return;
        }
        // Only scripts directly in the folder; its subfolders are not entered.
        for (const ZCBankItem* suyo : static_cast<const ZCBankDir*>(item)->GetItems())
            if (!suyo->EsCarpeta() && suyo->GetNombre().endsWith(QLatin1String(".js")))
                IncluyeFichero(static_cast<const ZCBankFile*>(suyo), caja, resultado);
    }

    void IncluyeFichero(const ZCBankFile* fichero, const ZCMapCaja* caja, QByteArray& resultado)
    {
        if (m_enCurso.contains(fichero) || resultado.size() >= maximoResultado)
            return;
        const QByteArray suyo = Resuelve(fichero, caja);
        Anade(resultado, suyo);
        // Otherwise the next text would continue the last line, and vanish if that line is a "//"
        // comment.
        if (!suyo.isEmpty() && !suyo.endsWith('\n'))
            resultado.append('\n');
    }

    static void Anade(QByteArray& resultado, const QByteArray& texto)
    {
        // A text that would pass the limit is left out whole, never cut. The sum is made in 64
        // bits so that it cannot overflow an int.
        if (resultado.size() + qint64(texto.size()) <= maximoResultado)
            resultado.append(texto);
    }

    static bool Empieza(const QByteArray& texto, int i, const QByteArray& con)
    {
        // The length is tested first, so the comparison never runs past the end.
        return texto.size() - i >= con.size() && std::equal(con.begin(), con.end(), texto.begin() + i);
    }

    static int FinDeLinea(const QByteArray& texto, int i)
    {
        const int final = texto.indexOf('\n', i);
        return final < 0 ? texto.size() : final + 1;
    }

    /// Copies blanks, line ends and comments.
    static void Adelanta(const QByteArray& texto, int& i, QByteArray& resultado)
    {
        const int inicio = i;
        while (i < texto.size()) {
            if (texto.at(i) == ' ' || texto.at(i) == '\n' || texto.at(i) == '\r') {
                ++i;
            } else if (Empieza(texto, i, "//")) {
                i = FinDeLinea(texto, i);
            } else if (Empieza(texto, i, "/*")) {
                const int final = texto.indexOf("*/", i + 2);
                i = final < 0 ? texto.size() : final + 2;
            } else {
                break;
            }
        }
        Anade(resultado, texto.mid(inicio, i - inicio));
    }

    const bool m_ejecuta;
    const BuscaCaja m_cajas;
    QList<const ZCBankFile*> m_enCurso;
};

} // namespace

// The mutex is not held while resolving, so two threads may do the same work. If the generation
// was 7 at the start and is 8 at the end, the result is returned but not cached. A missing file
// gives an empty text, which is not cached either.
QByteArray ZCMapEstibador::GetFileScriptConIncludesResueltos(const QString& senda, QByteArray& salida)
{
    quint64 generacion = 0;
    {
        const std::lock_guard<std::mutex> cierre(m_mutexScripts);
        const auto resuelto = m_scripts.constFind(senda);
        if (resuelto != m_scripts.constEnd())
            return salida = *resuelto;
        generacion = m_generacionScripts;
    }
    salida.clear();
    ZCMapCaja* caja = nullptr;
    const ZCBankItem* item = GetFileScript(senda, &caja);
    if (!item || item->EsCarpeta())
        return salida;
    salida = Includes(true).Resuelve(static_cast<const ZCBankFile*>(item), caja);
    const std::lock_guard<std::mutex> cierre(m_mutexScripts);
    if (generacion == m_generacionScripts)
        m_scripts.insert(senda, salida);
    return salida;
}

QByteArray ZCMapEstibador::ResolverIncludesFileScript(const QByteArray& texto, const ZCMapCaja* caja)
{
    return Includes(true).Resuelve(texto, caja);
}

// Macros in the texts stay as written. With no box for the outer text, macros in its include paths
// stay too; included files have a box, and theirs are resolved.
QByteArray ZCMapEstibador::ResolverIncludesFileScript_ModoEdicion(const QByteArray& texto) const
{
    return Includes(false).Resuelve(texto, nullptr);
}

QByteArray GetScriptEntero(const QByteArray& texto, const ZCMapCaja* caja, const BuscaCaja& cajas)
{
    return Includes(true, cajas).Resuelve(texto, caja);
}

QString GetIncludeQueFalta(const QByteArray& texto, const ZCMapCaja* caja)
{
    Includes includes(true);
    includes.Resuelve(texto, caja);
    return includes.falta;
}

void ZCMapEstibador::OlvidaScripts()
{
    {
        // Cleared and counted under one lock, so no older result can slip in between.
        const std::lock_guard<std::mutex> cierre(m_mutexScripts);
        m_scripts.clear();
        ++m_generacionScripts;
    }
    ZCCalculador::OlvidaScripts();
}
