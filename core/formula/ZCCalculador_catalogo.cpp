/*
 * Serves the catalogue of the formula language by number: functions, field functions, folders,
 * operators and system variables. Operators and system variables come from the two tables here,
 * functions and folders from the shared function tables. An index out of range gives an empty text
 * or a marker value instead of an error, so a caller can count up from 0 until the answer is
 * blank. Names are returned as written in formulas, whereas descriptions are translated when they
 * are asked for.
 */
#include "core/formula/ZCCalculador.h"

#include "core/formula/Funciones.h"
#include "core/formula/LexicoFormula.h"

#include <QCoreApplication>

namespace {

// One operator as a single character with its description. The description is the untranslated
// source text, translated on reading.
struct FilaOperador
{
    char signo;
    const char* descripcion;
};

// The position in the table is the number callers pass, so a row put in the middle renumbers those
// after it. The macro only marks the texts for extraction and leaves them as plain literals.
const FilaOperador Operadores[] = {
    {'+', QT_TRANSLATE_NOOP("ZCCalculador", "Suma")},           {'-', QT_TRANSLATE_NOOP("ZCCalculador", "Resta")},
    {'*', QT_TRANSLATE_NOOP("ZCCalculador", "Multiplicación")}, {'/', QT_TRANSLATE_NOOP("ZCCalculador", "División")},
    {'%', QT_TRANSLATE_NOOP("ZCCalculador", "Resto o módulo")}, {'=', QT_TRANSLATE_NOOP("ZCCalculador", "Igual que")},
    {'!', QT_TRANSLATE_NOOP("ZCCalculador", "Distinto de")},    {'>', QT_TRANSLATE_NOOP("ZCCalculador", "Mayor que")},
    {'<', QT_TRANSLATE_NOOP("ZCCalculador", "Menor que")},      {'&', QT_TRANSLATE_NOOP("ZCCalculador", "Operador Y")},
    {'|', QT_TRANSLATE_NOOP("ZCCalculador", "Operador O")},
};

// Ties the name of a system variable in formulas to the JavaScript function that stands for it.
struct FilaVariableSistema
{
    const char* id;
    const char* funcionJavaScript;
    const char* descripcion;
};

const FilaVariableSistema VariablesSistema[] = {
    {"sysListSize", "listSize", QT_TRANSLATE_NOOP("ZCCalculador", "Tamaño de la lista")},
    {"sysListPos", "listPos", QT_TRANSLATE_NOOP("ZCCalculador", "Posición en la lista")},
    {"sysPageCurrent", "currentPage", QT_TRANSLATE_NOOP("ZCCalculador", "Página actual")},
    {"sysPageLast", "lastPage", QT_TRANSLATE_NOOP("ZCCalculador", "Nº total de páginas")},
    {"sysUserName", "userName", QT_TRANSLATE_NOOP("ZCCalculador", "Nombre del usuario")},
    {"sysCacheClientPath", "clientCachePath", QT_TRANSLATE_NOOP("ZCCalculador", "Directorio caché cliente")},
    {"sysIsAdministrator", "isAdministrator", QT_TRANSLATE_NOOP("ZCCalculador", "El usuario es supervisor?")},
    {"sysInterchangeDat", "interchangeDat", QT_TRANSLATE_NOOP("ZCCalculador", "Dato de traspaso")},
};

// N is deduced from the array, so the range check follows the table when rows are added. With the
// eleven operators, 10 gives the last row and 11 gives null.
template<class Fila, int N>
const Fila* FilaDe(const Fila (&filas)[N], int n)
{
    return n >= 0 && n < N ? &filas[n] : nullptr;
}

const FuncionFormula* FuncionDe(int n) { return n >= 0 && n < NumeroFunciones() ? &Funcion(n) : nullptr; }

// The context has to be the one used in the marking macros above; under another one the
// translation is not found and the source text comes back.
QString TraduceCatalogo(const char* texto) { return QCoreApplication::translate("ZCCalculador", texto); }

} // namespace

int ZCCalculador::AveriguaFuncion(const QChar* texto)
{
    // The text must end in a null character, as the scan has no other limit. For "abc(1)" it looks
    // up "abc". A delimiter met before the parenthesis means that no function call starts here,
    // and so does a missing parenthesis.
    const QChar* fin = texto;
    while (!fin->isNull() && *fin != QLatin1Char('(')) {
        if (EsDelimitador(*fin))
            return -1;
        ++fin;
    }
    return fin->isNull() ? -1 : BuscaFuncion(QString(texto, int(fin - texto)));
}

int ZCCalculador::AveriguaFuncionCampo(const QChar* texto)
{
    // Here delimiters do not stop the scan: whatever stands before the first parenthesis is looked
    // up as the name.
    const QChar* fin = texto;
    while (!fin->isNull() && *fin != QLatin1Char('('))
        ++fin;
    return fin->isNull() ? -1 : BuscaFuncionCampo(QString(texto, int(fin - texto)));
}

bool ZCCalculador::EsDelimitador(QChar c) { return LexicoFormula::EsDelimitador(c); }

QString ZCCalculador::GetNameFunc(int n)
{
    const FuncionFormula* fila = FuncionDe(n);
    return fila ? QString::fromLatin1(fila->nombre) : QString();
}

QString ZCCalculador::GetDescripcionFunc(int n)
{
    const FuncionFormula* fila = FuncionDe(n);
    return fila ? TraduceCatalogo(fila->descripcion) : QString();
}

QString ZCCalculador::GetSintaxFunc(int n)
{
    const FuncionFormula* fila = FuncionDe(n);
    if (!fila)
        return QString();
    // Parameters from the minimum count on are optional and go in brackets: a minimum of 1 and a
    // maximum of 3 give "F(a, [b], [c])".
    QStringList parametros;
    for (int i = 0; i < fila->Maximo(); ++i)
        parametros.append(i < fila->minimo ? fila->NombreDe(i)
                                           : QLatin1Char('[') + fila->NombreDe(i) + QLatin1Char(']'));
    return QLatin1String(fila->nombre) + QLatin1Char('(') + parametros.join(QLatin1String(", ")) + QLatin1Char(')');
}

QString ZCCalculador::GetSintaxFuncCampo(int n)
{
    if (n < 0 || n >= fcNumeroDeFunciones)
        return QString();
    // fcFormatValue is the one field function shown with a parameter; the rest get empty
    // parentheses.
    const QString parametro =
        n == fcFormatValue ? TraduceCatalogo(QT_TRANSLATE_NOOP("ZCCalculador", "formatString")) : QString();
    return QLatin1String(NombreFuncionCampo(n)) + QLatin1Char('(') + parametro + QLatin1Char(')');
}

QString ZCCalculador::GetNameCarpeta(int carpeta)
{
    return carpeta >= 0 && carpeta < NumeroCarpetas ? TraduceCatalogo(CarpetaDeFunciones(carpeta).nombre) : QString();
}

int ZCCalculador::GetFirstFuncionCarpeta(int carpeta)
{
    return carpeta >= 0 && carpeta < NumeroCarpetas ? PrimeraFuncion(carpeta) : -1;
}

int ZCCalculador::GetLastFuncionCarpeta(int carpeta)
{
    if (carpeta < 0 || carpeta >= NumeroCarpetas)
        return -1;
    // A folder ends just before the next one begins, and the last ends with the table: if folder 1
    // starts at function 12, folder 0 ends at 11. This needs the functions to be stored grouped by
    // folder, in folder order.
    return (carpeta + 1 < NumeroCarpetas ? PrimeraFuncion(carpeta + 1) : NumeroFunciones()) - 1;
}

ushort ZCCalculador::GetUnicodeOperador(int n)
{
    const FilaOperador* fila = FilaDe(Operadores, n);
    // 65535 marks an index out of range, since no operator sign has that code.
    return fila ? ushort(fila->signo) : ushort(-1);
}

QString ZCCalculador::GetDescripcionOperador(int n)
{
    const FilaOperador* fila = FilaDe(Operadores, n);
    return fila ? TraduceCatalogo(fila->descripcion) : QString();
}

QString ZCCalculador::GetIDVariableSistema(int n)
{
    const FilaVariableSistema* fila = FilaDe(VariablesSistema, n);
    return fila ? QString::fromLatin1(fila->id) : QString();
}

QString ZCCalculador::GetDescripcionVariableSistema(int n)
{
    const FilaVariableSistema* fila = FilaDe(VariablesSistema, n);
    return fila ? TraduceCatalogo(fila->descripcion) : QString();
}

QString ZCCalculador::GetNombreFuncionJavaScriptVariableSistema(int n)
{
    const FilaVariableSistema* fila = FilaDe(VariablesSistema, n);
    return fila ? QString::fromLatin1(fila->funcionJavaScript) : QString();
}
