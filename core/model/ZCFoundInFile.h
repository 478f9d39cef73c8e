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

    QString ruta;
    EMITipoMapObjeto kind = moNinguno;
    ZCIdentificadorRef ref;
    ZCIdentificadorPrimario id;
    QList<int> lineas;
    QList<int> columnas;
};

// What core/values/Textos.h searches and replaces, with line and column of each place added to `hallado`.
bool BuscarEnScriptText(const QString& texto, const QString& buscado, Qt::CaseSensitivity, ZCFoundInFile* hallado);
bool ReemplazarEnScriptText(QString& texto, const QString& buscado, Qt::CaseSensitivity, const QString& nuevo,
                            ZCFoundInFile* hallado);
