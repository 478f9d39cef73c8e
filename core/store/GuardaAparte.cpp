#include "core/store/GuardaAparte.h"

#include "core/model/ZCMapCaja.h"
#include "core/protocol/ZCSitio.h"
#include "core/values/Reemplaza.h"
#include "core/values/RutaSegura.h"

#include <QDataStream>
#include <QDateTime>
#include <QDir>
#include <QSaveFile>

bool GuardaAparte(const ZCMapCaja& caja, QString& ruta)
{
    QString carpeta;
    const QString nombre =
        caja.GetIdentificador() + QDateTime::currentDateTime().toString(QStringLiteral(".yyyyMMddHHmmss"));
    if (!caja.GetSitio()->GetPathLocal(carpeta) || !RutaSegura(carpeta, nombre, ruta) || !QDir().mkpath(carpeta))
        return false;
    QSaveFile fichero(ruta);
    if (!fichero.open(QIODevice::WriteOnly))
        return false;
    QDataStream s(&fichero);
    caja.SaveBinary(s);
    return s.status() == QDataStream::Ok && Reemplaza(fichero);
}
