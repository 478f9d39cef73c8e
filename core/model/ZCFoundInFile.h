#pragma once

#include "core/model/emi.h"
#include "core/values/ZCIdentificadorPrimario.h"
#include "core/values/ZCIdentificadorRef.h"

#include <QList>
#include <QString>

/// The hits of one search in one bank file, or in the script of one project object. Lines and columns count from 1.
class ZCFoundInFile
{
public:
    explicit ZCFoundInFile(const QString& ruta) : ruta(ruta) {}
    ZCFoundInFile(EMITipoMapObjeto kind, const ZCIdentificadorRef& ref, const ZCIdentificadorPrimario& id)
        : kind(kind), ref(ref), id(id)
    {
    }
    void addItem(int linea, int columna)
    {
        lineas.append(linea);
        columnas.append(columna);
    }
    /// False where something else has been written over it.
    bool Esta(int lugar, const QString& buscado) const
    {
        return texto.midRef(posiciones.at(lugar), buscado.size()).compare(buscado, Qt::CaseInsensitive) == 0;
    }

    QString ruta;
    EMITipoMapObjeto kind = moNinguno;
    ZCIdentificadorRef ref;
    ZCIdentificadorPrimario id;
    QList<int> lineas;
    QList<int> columnas;
    QString texto; ///< in which `posiciones` count from 0
    QList<int> posiciones;
};

// What core/values/Textos.h searches and replaces, with line and column of each place added to `hallado`.
bool BuscarEnScriptText(const QString& texto, const QString& buscado, Qt::CaseSensitivity, ZCFoundInFile* hallado);
bool ReemplazarEnScriptText(QString& texto, const QString& buscado, Qt::CaseSensitivity, const QString& nuevo,
                            ZCFoundInFile* hallado);
/// Somebody has written in the script, which is `texto` by now: the places move along with what was found.
void SigueScriptText(const QString& texto, const QString& buscado, ZCFoundInFile* hallado);
