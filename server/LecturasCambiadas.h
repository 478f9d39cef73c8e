#pragma once

#include "server/ZCRelevo.h"

#include <functional>

class CalculadosRelevados;

/// Of one field.
struct LecturaCambiada
{
    quint32 registros = 0; ///< in which people will read something else, or nothing any more
    QString ejemplo;       ///< as the `texto` of a ZCCambioInstalacion
    quint32 vuelven = 0;   ///< others, which get back what people had written before it was computed
    QString vuelta;        ///< examples of them, as behind the name in the `campo` of a ZCCambioInstalacion
};

/// By table, and by the next names of the fields, with those that go. An item of a fixed list that means something else
/// has its own: behind the name stand `deItem` and its code.
inline const QChar deItem = QLatin1Char('=');
using LecturasCambiadas = QHash<quint32, QMap<QString, LecturaCambiada>>;

/// Compares what people read in the records with what the next version will show there: each record is brought to its
/// new form as the installation does it. Records are read only where a field may say something else, and nothing is
/// written.
LecturasCambiadas GetLecturasCambiadas(ZCConexion&, const ZCRelevo&, const CalculadosRelevados&,
                                       const std::function<void(int porCiento, const QString& tabla)>& progreso = {});
