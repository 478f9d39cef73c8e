/*
 * Finds one value in a JSON text by walking over its characters, so a number is cut out just as it
 * was written. BuscaJson has Qt check the whole text first, and the walker relies on that: it
 * tests little syntax itself. Its methods share the position i. Entra moves it to the value one
 * step down the path, and a last Valor cuts out the value found there.
 */
#include "core/formula/BuscaJson.h"

#include <QJsonArray>
#include <QJsonDocument>

namespace {

/// Walks over JSON that is known to be valid. QJsonDocument would turn the numbers into floating point.
struct LectorJson
{
    const QString& json;
    int i = 0;

    QChar Siguiente()
    {
        while (i < json.size() && json.at(i).isSpace())
            ++i;
        return i < json.size() ? json.at(i) : QChar();
    }
    bool Signo(char c)
    {
        if (Siguiente() != QLatin1Char(c))
            return false;
        ++i;
        return true;
    }
    /// Over a value, which is returned.
    QString Valor()
    {
        Siguiente();
        const int inicio = i;
        // Brackets open within this value. At 0 a comma or closing bracket belongs to the
        // container around it and is left unread: at the start of [1,"a]"],2 the value is [1,"a]"]
        // and i stays on the comma.
        int dentro = 0;
        bool texto = false;
        for (; i < json.size(); ++i) {
            const ushort c = json.at(i).unicode();
            if (texto) {
                if (c == '\\')
                    ++i;
                else if (c == '"')
                    texto = false;
                if (texto || dentro)
                    continue;
                ++i;
                break;
            }
            if (c == '"')
                texto = true;
            else if (c == '{' || c == '[')
                ++dentro;
            else if (dentro == 0 && (c == ',' || c == '}' || c == ']'))
                break;
            else if ((c == '}' || c == ']') && --dentro == 0) {
                ++i;
                break;
            }
        }
        return json.mid(inicio, i - inicio).trimmed();
    }
    /// To the value of a key or at a position.
    bool Entra(const QString& paso)
    {
        if (Signo('{')) {
            while (Siguiente() == QLatin1Char('"')) {
                // Keys are compared with their escapes resolved. Of two equal keys the first is
                // found.
                const QString clave = Texto(Valor());
                Signo(':');
                if (clave == paso)
                    return true;
                Valor();
                Signo(',');
            }
            return false;
        }
        // A step that is no number gives 0 and finds nothing. For 3 in [7,8,9] two values are
        // skipped and i stops before the 9.
        int faltan = paso.toInt();
        if (!Signo('[') || faltan < 1 || Siguiente() == QLatin1Char(']'))
            return false;
        while (--faltan > 0) {
            Valor();
            if (!Signo(','))
                return false;
        }
        return true;
    }

    /// What a text between quotes says.
    static QString Texto(const QString& escrito)
    {
        if (!escrito.contains(QLatin1Char('\\')))
            return escrito.mid(1, escrito.size() - 2);
        return QJsonDocument::fromJson('[' + escrito.toUtf8() + ']').array().at(0).toString();
    }
};

} // namespace

bool BuscaJson(const QString& json, const QStringList& ruta, ZCDato& valor)
{
    valor.SetTexto(QString());
    if (json.trimmed().isEmpty())
        return true;
    // The brackets let a lone number or text be checked too; the size turns away 1,2.
    if (QJsonDocument::fromJson('[' + json.toUtf8() + ']').array().size() != 1)
        return false;
    LectorJson lector{json};
    for (const QString& paso : ruta) {
        // A missing key, a position past the end or a step into a plain value keeps the empty text
        // set above.
        if (!lector.Entra(paso))
            return true;
    }
    const QString hallado = lector.Valor();
    const QChar primero = hallado.at(0);
    if (primero == QLatin1Char('"')) {
        valor.SetTexto(LectorJson::Texto(hallado));
    } else if (primero == QLatin1Char('{') || primero == QLatin1Char('[')) {
        valor.SetTexto(hallado);
    } else if (primero == QLatin1Char('t') || primero == QLatin1Char('f')) {
        valor.SetValor(primero == QLatin1Char('t') ? 1 : 0);
    } else if (primero != QLatin1Char('n')) {
        ZCDecimal numero;
        numero = hallado;
        valor.SetValor(numero);
    }
    return true;
}
