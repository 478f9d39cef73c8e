#include "core/formula/ZCCalculador.h"

int ZCCalculador::AveriguaFuncion(const QChar*) { return -1; }
int ZCCalculador::AveriguaFuncionCampo(const QChar*) { return -1; }
bool ZCCalculador::EsDelimitador(QChar c)
{
    return c.unicode() < 128 && c != QChar() && QLatin1String("+-*/%=!><&|),:[]").contains(c);
}
QString ZCCalculador::GetNameFunc(int) { return QString(); }
QString ZCCalculador::GetDescripcionFunc(int) { return QString(); }
QString ZCCalculador::GetSintaxFunc(int) { return QString(); }
QString ZCCalculador::GetSintaxFuncCampo(int) { return QString(); }
QString ZCCalculador::GetNameCarpeta(int) { return QString(); }
int ZCCalculador::GetFirstFuncionCarpeta(int) { return -1; }
int ZCCalculador::GetLastFuncionCarpeta(int) { return -1; }
ushort ZCCalculador::GetUnicodeOperador(int) { return 0; }
QString ZCCalculador::GetDescripcionOperador(int) { return QString(); }
QString ZCCalculador::GetIDVariableSistema(int) { return QString(); }
QString ZCCalculador::GetDescripcionVariableSistema(int) { return QString(); }
QString ZCCalculador::GetNombreFuncionJavaScriptVariableSistema(int) { return QString(); }
