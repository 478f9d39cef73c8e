#pragma once

#include "core/model/ZCFormula.h"

#include <QCoreApplication>
#include <QMap>
#include <QPair>
#include <QStringList>

class ZCMapObjeto;

/// A formula as people read and write it: boxes by their names. It remembers what was stored, so that nothing changes
/// but what somebody has changed.
class ZCTextoFormula
{
    Q_DECLARE_TR_FUNCTIONS(ZCTextoFormula)
public:
    ZCTextoFormula() = default;
    explicit ZCTextoFormula(const ZCFormula&);

    /// 0 the platform's own language, 1 JavaScript; its text is without the mark.
    int GetLenguaje() const { return m_lenguaje; }
    const QString& GetMostrado() const { return m_mostrado; }
    /// `elegidas` are the references that were inserted from a list, as they are stored, by their places: the name of a
    /// box may not be enough to find it again. Of several boxes with one name that is meant which `origen` can see, the
    /// object whose formula it is.
    ZCFormula GetGuardada(int lenguaje, const QString& mostrado, const QMap<int, QString>& elegidas = {},
                          const ZCMapObjeto* origen = nullptr) const;

    /// For a cell or label.
    static QString EnUnaLinea(const ZCFormula&);
    /// "A(x), B(y), C": of some things, each with its formula.
    static QString Resumen(const QStringList& nombres, const QList<ZCFormula>&);
    static QString Resumen(const QList<QPair<ZCIdentificadorPrimario, ZCFormula>>&);

private:
    ZCFormula m_guardada;
    int m_lenguaje = 0;
    QString m_mostrado;
};
