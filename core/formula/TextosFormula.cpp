#include "core/formula/TextosFormula.h"

#include "core/formula/Funciones.h"

#include <QCache>
#include <QTextCodec>

#include <algorithm>

void Anade(QString& resultado, const QStringRef& trozo)
{
    if (trozo.size() > MaximoTextoFormula - resultado.size())
        throw SinResultado();
    resultado.append(trozo);
}

void Anade(QString& resultado, const QString& trozo) { Anade(resultado, QStringRef(&trozo)); }

QString Plegado(const QString& texto)
{
    QString mayusculas = texto.toUpper();
    if (std::all_of(mayusculas.cbegin(), mayusculas.cend(), [](QChar c) { return c.unicode() < 128; }))
        return mayusculas;
    // The accents of Latin, Greek and Cyrillic letters follow them as marks of their own.
    constexpr ushort PrimerAcento = 0x300, UltimoAcento = 0x36F, Tilde = 0x303, Cedilla = 0x327;
    const QString partes = mayusculas.normalized(QString::NormalizationForm_D);
    QString resultado;
    resultado.reserve(partes.size());
    for (const QChar c : partes) {
        if (c.unicode() < PrimerAcento || c.unicode() > UltimoAcento)
            resultado += c;
        else if (c.unicode() == Tilde && resultado.endsWith(QLatin1Char('N')))
            resultado.back() = QChar(0xD1);
        else if (c.unicode() == Cedilla && resultado.endsWith(QLatin1Char('C')))
            resultado.back() = QChar(0xC7);
    }
    return resultado;
}

QString ClaveDeOrden(const QString& texto)
{
    return Plegado(texto).replace(QChar(0xD1), QLatin1String("N~")).replace(QChar(0xC7), QLatin1String("C~"));
}

static bool CortaPar(const QString& texto, int i)
{
    return i > 0 && i < texto.size() && texto.at(i).isLowSurrogate() && texto.at(i - 1).isHighSurrogate();
}

int AntesDelPar(const QString& texto, qint64 posicion)
{
    const int i = int(qBound<qint64>(0, posicion, texto.size()));
    return CortaPar(texto, i) ? i - 1 : i;
}

int TrasElPar(const QString& texto, qint64 posicion)
{
    const int i = int(qBound<qint64>(0, posicion, texto.size()));
    return CortaPar(texto, i) ? i + 1 : i;
}

QRegularExpression Patron(const QString& patron, bool entero)
{
    static thread_local QCache<QPair<QString, bool>, QRegularExpression> compilados(64);
    const QPair<QString, bool> clave(patron, entero);
    if (const QRegularExpression* compilado = compilados.object(clave))
        return *compilado;
    QRegularExpression nuevo(patron, QRegularExpression::UseUnicodePropertiesOption);
    // A pattern such as "a)|(b" is wrong, though it would fit into the brackets that are put around it.
    if (entero && nuevo.isValid())
        nuevo.setPattern(QRegularExpression::anchoredPattern(patron));
    if (nuevo.isValid())
        compilados.insert(clave, new QRegularExpression(nuevo));
    return nuevo;
}

bool Codifica(const QString& texto, const QString& codificacion, QByteArray& bytes)
{
    const QTextCodec* codec = QTextCodec::codecForName(codificacion.toLatin1());
    if (!codec)
        return false;
    QTextCodec::ConverterState estado(QTextCodec::IgnoreHeader);
    bytes = codec->fromUnicode(texto.constData(), texto.size(), &estado);
    return estado.invalidChars == 0 && estado.remainingChars == 0;
}

bool Descodifica(const QByteArray& bytes, const QString& codificacion, QString& texto)
{
    const QTextCodec* codec = QTextCodec::codecForName(codificacion.toLatin1());
    if (!codec)
        return false;
    QTextCodec::ConverterState estado;
    texto = codec->toUnicode(bytes.constData(), bytes.size(), &estado);
    return estado.invalidChars == 0 && estado.remainingChars == 0;
}
