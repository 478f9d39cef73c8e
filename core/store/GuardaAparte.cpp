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
    if (!caja.GetSitio() || !caja.GetSitio()->GetPathLocal(carpeta) || !QDir().mkpath(carpeta))
        return false;
    QDateTime momento = QDateTime::currentDateTime();
    do {
        const QString nombre = caja.GetIdentificador() + momento.toString(QStringLiteral(".yyyyMMddHHmmss"));
        if (!RutaSegura(carpeta, nombre, ruta))
            return false;
        momento = momento.addSecs(1);
    } while (QFile::exists(ruta)); // another one of this second
    QSaveFile fichero(ruta);
    if (!fichero.open(QIODevice::WriteOnly))
        return false;
    QDataStream s(&fichero);
    caja.SaveBinary(s);
    return s.status() == QDataStream::Ok && Reemplaza(fichero);
}
