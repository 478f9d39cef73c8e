/*
 * Writes model objects as formula text: stored references with a prefix for each kind, parameter
 * lists, and JavaScript calls whose method name follows the type of the value. It also builds the
 * Qt models that list operators and field functions. Nothing is kept between calls. A full
 * function call takes two steps: ReferenciaEnFormula ends with "(" and ParametrosEnFormula
 * supplies the rest with the closing ")". The object passed in must not be null.
 */
#include "devgui/formula/TextosCatalogo.h"

#include "core/formula/ZCCalculador.h"
#include "core/kinds/Campo.h"
#include "core/kinds/Comun.h"
#include "core/kinds/Funcion.h"
#include "core/kinds/Variable.h"

#include <QCoreApplication>
#include <QStandardItemModel>
#include <QStringListModel>

// Operator first, description second. QT_TRANSLATE_NOOP only marks the text for translation;
// CreaModeloOperadores translates it later, and must use the same context name as here or the
// translation is not found.
static const char* const operadoresJavaScript[][2] = {
    {"+", QT_TRANSLATE_NOOP("ZCEditorFormulasDlg", "Suma")},
    {"-", QT_TRANSLATE_NOOP("ZCEditorFormulasDlg", "Resta")},
    {"*", QT_TRANSLATE_NOOP("ZCEditorFormulasDlg", "Multiplicación")},
    {"/", QT_TRANSLATE_NOOP("ZCEditorFormulasDlg", "División")},
    {"%", QT_TRANSLATE_NOOP("ZCEditorFormulasDlg", "Resto o módulo")},
    {"++", QT_TRANSLATE_NOOP("ZCEditorFormulasDlg", "Incremento")},
    {"--", QT_TRANSLATE_NOOP("ZCEditorFormulasDlg", "Decremento")},
    {"=", QT_TRANSLATE_NOOP("ZCEditorFormulasDlg", "Asignación")},
    {"+=", QT_TRANSLATE_NOOP("ZCEditorFormulasDlg", "Asignación y suma")},
    {"-=", QT_TRANSLATE_NOOP("ZCEditorFormulasDlg", "Asignación y resta")},
    {"*=", QT_TRANSLATE_NOOP("ZCEditorFormulasDlg", "Asignación y multiplicación")},
    {"/=", QT_TRANSLATE_NOOP("ZCEditorFormulasDlg", "Asignación y división")},
    {"%=", QT_TRANSLATE_NOOP("ZCEditorFormulasDlg", "Asignación y módulo")},
    {"==", QT_TRANSLATE_NOOP("ZCEditorFormulasDlg", "Igual a")},
    {"!=", QT_TRANSLATE_NOOP("ZCEditorFormulasDlg", "No es igual a")},
    {">", QT_TRANSLATE_NOOP("ZCEditorFormulasDlg", "Mayor que")},
    {"<", QT_TRANSLATE_NOOP("ZCEditorFormulasDlg", "Menor que")},
    {">=", QT_TRANSLATE_NOOP("ZCEditorFormulasDlg", "Mayor o igual que")},
    {"<=", QT_TRANSLATE_NOOP("ZCEditorFormulasDlg", "Menor o igual que")},
    {"&&", QT_TRANSLATE_NOOP("ZCEditorFormulasDlg", "Y lógico")},
    {"||", QT_TRANSLATE_NOOP("ZCEditorFormulasDlg", "O lógico")},
    {"!", QT_TRANSLATE_NOOP("ZCEditorFormulasDlg", "NO lógico")},
};

QString ReferenciaEnFormula(const ZCMapObjeto* o)
{
    switch (o->GetTipo()) {
    case moConstante: return QLatin1Char('~') + o->GetFullID().GetTexto();
    case moVariable: return QLatin1Char('$') + o->GetFullID().GetTexto();
    case moFuncion: return QLatin1String("fun:") + o->GetFullID().GetTexto() + QLatin1Char('(');
    case moDllFuncion:
        return QLatin1String("dll:") + o->GetObjetoPadre()->GetFullID().GetTexto() + QLatin1Char('.') +
               o->GetIdentificador().GetTexto() + QLatin1Char('(');
    default: return QString();
    }
}

// Falls back on the identifier when the parameter has no object or an empty name, so that its
// place in the list still shows something.
static QString NombreDeParametro(const ZCMapObjeto* parametro, const ZCIdentificadorPrimario& id)
{
    const QString nombre = parametro ? parametro->GetNombre() : QString();
    return nombre.isEmpty() ? id.GetTexto() : nombre;
}

// Two parameters A and B give "A, B)", and a function without any gives just ")", so the call that
// ReferenciaEnFormula opened is closed in both cases.
QString ParametrosEnFormula(const ZCMapObjeto* o)
{
    QStringList parametros;
    if (o->GetTipo() == moFuncion) {
        QList<ZCIdentificadorPrimario> ids;
        // The function yields only identifiers. Each is looked up among its variables, and one
        // that is not found reaches NombreDeParametro as null and is written by its identifier.
        GetIdVariablesFuncion(o, ids);
        for (const ZCIdentificadorPrimario& id : qAsConst(ids))
            parametros.append(NombreDeParametro(o->GetObjeto(moVariable, id), id));
    } else if (o->GetTipo() == moDllFuncion) {
        for (const ZCMapObjeto* parametro : GetSubObjetos(o, moDllFuncionParam))
            parametros.append(NombreDeParametro(parametro, parametro->GetIdentificador()));
    } else {
        return QString();
    }
    return parametros.join(QLatin1String(", ")) + QLatin1Char(')');
}

/// The word by which JavaScript asks for a value of the field.
static QString TipoDeCampoEnScript(const ZCMapObjeto* campo)
{
    // Must come before GetTipoCampo, which is for fields; anything else, such as a static table,
    // is asked for its name as a string.
    if (campo->GetTipo() != moCampo)
        return QStringLiteral("String");
    switch (GetTipoCampo(campo)) {
    case tcBooleano: return QStringLiteral("Bool");
    case tcNumerico:
    // The number of decimals decides: 0 gives Int, anything else Double.
    case tcFormulaNumerica: return GetDecimalesCampo(campo) ? QStringLiteral("Double") : QStringLiteral("Int");
    case tcTiempo:
    case tcFormulaTiempo: return QStringLiteral("DateTime");
    case tcFecha:
    case tcFormulaFecha: return QStringLiteral("Date");
    case tcHora: return QStringLiteral("Time");
    default: return QStringLiteral("String");
    }
}

// An Int field with the path "A.B" gives theRegister.fieldToInt("A.B"). Both values go in with a
// single arg(), so a "%1" inside the path is not replaced in its turn.
QString CampoEnScript(const ZCMapObjeto* campo, const QString& camino)
{
    return QStringLiteral("theRegister.fieldTo%1(\"%2\")").arg(TipoDeCampoEnScript(campo), camino);
}

// Unlike fields and variables, constants are all read with the same call, so no type is looked up.
QString ConstanteEnScript(const ZCMapObjeto* constante)
{
    return QStringLiteral("theApp.constant(\"%1\")").arg(constante->GetIdRefForJavaScript());
}

QString VariableEnScript(const ZCMapObjeto* variable, bool global)
{
    QString tipo;
    switch (GetTipoVariable(variable)) {
    case tvNumerico: tipo = GetDecimalesVariable(variable) ? QStringLiteral("Double") : QStringLiteral("Int"); break;
    case tvFecha: tipo = QStringLiteral("Date"); break;
    case tvHora: tipo = QStringLiteral("Time"); break;
    case tvTiempo: tipo = QStringLiteral("DateTime"); break;
    // A boolean variable is read as Int, while a boolean field is read as Bool.
    case tvBooleano: tipo = QStringLiteral("Int"); break;
    default: tipo = QStringLiteral("String");
    }
    // A global variable is asked of the application by its reference for JavaScript; a local one
    // is asked of the register by its bare identifier.
    return global ? QStringLiteral("theApp.globalVarTo%1(\"%2\")").arg(tipo, variable->GetIdRefForJavaScript())
                  : QStringLiteral("theRegister.varTo%1(\"%2\")").arg(tipo, variable->GetIdentificador().GetTexto());
}

QAbstractItemModel* CreaModeloOperadores(int lenguaje, QObject* parent)
{
    auto* modelo = new QStandardItemModel(0, 2, parent);
    const auto anade = [modelo](const QString& operador, const QString& descripcion) {
        modelo->appendRow({new QStandardItem(operador), new QStandardItem(descripcion)});
    };
    // Any value but 0 means JavaScript. For 0 the operators come from the calculator, which is
    // asked for n = 0, 1, 2 and so on until a description is empty; a gap in its descriptions
    // would cut the list short.
    if (lenguaje)
        for (const auto& operador : operadoresJavaScript)
            anade(QLatin1String(operador[0]), QCoreApplication::translate("ZCEditorFormulasDlg", operador[1]));
    else
        for (int n = 0; !ZCCalculador::GetDescripcionOperador(n).isEmpty(); ++n)
            anade(QChar(ZCCalculador::GetUnicodeOperador(n)), ZCCalculador::GetDescripcionOperador(n));
    return modelo;
}

QAbstractItemModel* CreaModeloFuncionesCampo(QObject* parent)
{
    QStringList funciones;
    // An empty syntax marks the end here too.
    for (int n = 0; !ZCCalculador::GetSintaxFuncCampo(n).isEmpty(); ++n)
        funciones.append(ZCCalculador::GetSintaxFuncCampo(n));
    // After sorting, a row is no longer the calculator's n, so whoever uses the model has to go by
    // the text.
    funciones.sort();
    return new QStringListModel(funciones, parent);
}
