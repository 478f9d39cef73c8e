/*
 * Gives out compiled formulas from a cache, words their errors and reads the numbers, references
 * and identifiers written in them. De looks a text up among those met lately on its thread and
 * otherwise has CompiladorFormula compile it. A form lives by its count of uses: the cache holds
 * one, every caller of De holds another, and Suelta deletes the form with the last.
 */
#include "core/formula/FormulaCompilada.h"

#include "core/formula/CompiladorFormula.h"

#include <QCache>
#include <QCoreApplication>

QString ErrorFormula::GetTexto() const
{
    constexpr int MaximoNombre = 200; // what was pasted by mistake may go on without end
    const auto texto = [this](const char* plantilla) {
        // A name of exactly 200 characters stays whole; a longer one is cut there and gets an
        // ellipsis.
        const QString visto = nombre.size() > MaximoNombre ? nombre.left(MaximoNombre) + QChar(0x2026) : nombre;
        return QCoreApplication::translate("ZCCalculador", plantilla).arg(visto);
    };
    switch (clase) {
    case ninguno: return QString();
    case simboloDesconocido: return texto(QT_TRANSLATE_NOOP("ZCCalculador", "Error. Símbolo desconocido: %1"));
    case campoInexistente: return texto(QT_TRANSLATE_NOOP("ZCCalculador", "Error: Campo inexistente %1"));
    case variableInexistente: return texto(QT_TRANSLATE_NOOP("ZCCalculador", "Error: Variable inexistente %1"));
    case constanteInexistente: return texto(QT_TRANSLATE_NOOP("ZCCalculador", "Error: Constante inexistente %1"));
    case funcionInexistente: return texto(QT_TRANSLATE_NOOP("ZCCalculador", "Error: Función inexistente %1"));
    case libreriaInexistente: return texto(QT_TRANSLATE_NOOP("ZCCalculador", "Error: Librería externa inexistente %1"));
    case numeroDeParametros:
        return texto(QT_TRANSLATE_NOOP("ZCCalculador", "Error: Número de parámetros incorrecto en %1"));
    case faltaOperando: return texto(QT_TRANSLATE_NOOP("ZCCalculador", "Error: Falta un operando después de %1"));
    case signoRepetido: return texto(QT_TRANSLATE_NOOP("ZCCalculador", "Error: Aquí se escribe un solo %1"));
    case faltaCerrar: return texto(QT_TRANSLATE_NOOP("ZCCalculador", "Error: Falta cerrar %1"));
    case sinRespuesta: return texto(QT_TRANSLATE_NOOP("ZCCalculador", "Error: La función remota %1 no ha respondido"));
    case sinRespuestaATiempo:
        return texto(QT_TRANSLATE_NOOP("ZCCalculador",
                                       "Error: La función remota %1 no ha respondido en dos segundos. No se espera más "
                                       "mientras se escribe una ficha: llámela desde un proceso en cola"));
    // This message has no %1, so it goes round the lambda, whose arg would find no place to fill.
    case demasiadoAnidadas: return QCoreApplication::translate("ZCCalculador", "Error: Fórmulas demasiado anidadas");
    }
    return QString();
}

// Signs and exponents are refused: "-5" and "1e5" are no numbers here, while ".5" and "5." are.
bool LeeNumeroFormula(const QString& palabra, ZCDecimal& numero)
{
    const int base = palabra.startsWith(QLatin1String("0x")) ? 16 : palabra.startsWith(QLatin1String("0b")) ? 2 : 10;
    if (base != 10) {
        ZCDecimal valor;
        for (int i = 2; i < palabra.size(); ++i) {
            const int cifra = QString(palabra.at(i)).toInt(nullptr, 16);
            // toInt gives 0 for a character that is no hexadecimal digit, so a 0 counts only when
            // "0" is written. A digit too high for the base fails too, like the 2 in "0b102".
            if (cifra >= base || (cifra == 0 && palabra.at(i) != QLatin1Char('0')))
                return false;
            // "0x1F" goes from 1 to 1 * 16 + 15 = 31.
            valor = valor * base + cifra;
        }
        numero = valor;
        // The prefix alone is no number.
        return palabra.size() > 2;
    }
    int cifras = 0, puntos = 0;
    for (const QChar c : palabra) {
        if (c >= QLatin1Char('0') && c <= QLatin1Char('9'))
            ++cifras;
        else if (c != QLatin1Char('.') || ++puntos > 1)
            return false;
    }
    // Catches the empty word and a lone point.
    if (cifras == 0)
        return false;
    numero.setFromString(palabra);
    return true;
}

ZCIdentificadorRef LeeReferenciaFormula(const QString& texto)
{
    ZCIdentificadorRef ref;
    const int arroba = texto.indexOf(QLatin1Char('@'));
    // Something must stand on both sides of the first "@"; "iva@conta" becomes "iva@CONTA".
    if (arroba > 0 && arroba + 1 < texto.size())
        ref.SetID(texto.left(arroba) + texto.mid(arroba).toUpper());
    return ref;
}

ZCIdentificadorPrimario LeeIdentificadorFormula(const QString& texto)
{
    const ZCIdentificadorPrimario id(texto);
    // An identifier of another length shows that the word was not taken as it stands. Point and
    // semicolon are refused whatever the length.
    const bool entero =
        id.GetID().size() == texto.size() && !texto.contains(QLatin1Char('.')) && !texto.contains(QLatin1Char(';'));
    return entero ? id : ZCIdentificadorPrimario();
}

/// Holds one use of a compiled form.
struct UsoDeFormula
{
    const FormulaCompilada* f;

    // Takes over a use already counted and does not call Toma. A copy would give the same use back
    // twice, so copying is off.
    explicit UsoDeFormula(const FormulaCompilada* f) : f(f) {}
    UsoDeFormula(const UsoDeFormula&) = delete;
    UsoDeFormula& operator=(const UsoDeFormula&) = delete;
    ~UsoDeFormula() { f->Suelta(); }
};

const FormulaCompilada* FormulaCompilada::De(const QString& texto)
{
    // One cache for each thread needs no lock; two threads may each compile the same text.
    static thread_local QCache<QString, UsoDeFormula> recientes(512);
    if (const UsoDeFormula* uso = recientes.object(texto)) {
        uso->f->Toma();
        return uso->f;
    }
    const FormulaCompilada* f = CompiladorFormula::Compila(texto);
    // A new form starts with one use, which passes to the cache; this second one is the caller's.
    // It must come before insert, which deletes at once an entry that costs more than the whole
    // cache.
    f->Toma();
    // Long texts take more of the 512: one of 2500 characters costs 3.
    recientes.insert(texto, new UsoDeFormula(f), 1 + texto.size() / 1000);
    return f;
}

void FormulaCompilada::Suelta() const
{
    // fetch_sub returns the count before the subtraction, so 1 marks the last use. acq_rel lets
    // the deleting thread see what the others did before they let go.
    if (m_usos.fetch_sub(1, std::memory_order_acq_rel) == 1)
        delete this;
}
