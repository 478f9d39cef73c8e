#include "core/process/ZCProcesador.h"

#include "core/model/ZCMapObjeto.h"
#include "core/script/AppGlobalForJavaScript.h"
#include "core/values/ZCGestorMensajes.h"

#include <QScriptEngine>

QObject* ZCProcesador::GetAppForJavaScript() { return GetAppGlobalForJavaScript(); }

QScriptValue ZCProcesador::EjecutaScript(QScriptEngine& motor, const QString& texto, const QString& fichero) const
{
    return motor.evaluate(texto, fichero, 1);
}

void ZCProcesador::EjecutarJavaScript(const ZCMapObjeto* objeto, QObject*, QWidget*)
{
    SendMensajeError(tr("No se puede ejecutar el script de %1").arg(objeto->GetNombre()));
    GetProcesadorPrincipal()->m_bRetorno = false;
}
